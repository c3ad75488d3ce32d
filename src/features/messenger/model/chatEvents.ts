import type {ApolloCache, ApolloClient, Reference, StoreObject} from '@apollo/client';

import {
  type ChatInputSharedMessageSendMutation,
  ChatList_EventsDocument,
  type ChatList_EventsQuery,
  type ChatList_EventsQueryVariables,
} from '@/api/operations/messenger/ChatList.generated';
import {ChatListItemFragmentDoc} from '@/api/operations/messenger/ChatListItem.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {toGlobalId} from '@/core/graphql/toGlobalId';

import type {ChatEvent, ChatMessage} from './chatItem.types';

export const isMessage = (event: {__typename: string}): event is ChatMessage => event.__typename === 'Message';

/** The server keeps archived messages in the list, and the app hides them. */
export const isDeleted = (event: ChatEvent) => isMessage(event) && Boolean(event.archivedAt);

const KINDS: string[] = [
  'Message',
  'TrackingActivityLog',
  'TrackingActivityLogBundle',
] satisfies ChatEvent['__typename'][];
const isChatEvent = (node: {__typename: string} | null | undefined): node is ChatEvent =>
  Boolean(node && KINDS.includes(node.__typename));

export const getDefaultChatListQueryVariables = (profileId: string): ChatList_EventsQueryVariables => ({
  globalClientId: toGlobalId('Client', profileId),
  first: 13,
  after: null,
  filters: {},
  bundleTrackingEvents: true,
});

export const selectEdges = ({node}: ChatList_EventsQuery) =>
  node?.__typename === 'Client' ? node.events?.edges : undefined;

/** Newest first. */
export const getChatEvents = (data: ChatList_EventsQuery): ChatEvent[] =>
  selectEdges(data)
    ?.map(edge => edge.node)
    .filter(isChatEvent) ?? [];

export const getChatMessages = (data: ChatList_EventsQuery) => getChatEvents(data).filter(isMessage);

/** Variables for the next page of older events, or undefined on the last page. */
export function getNextPage({node}: ChatList_EventsQuery) {
  const pageInfo = node?.__typename === 'Client' ? node.events?.pageInfo : undefined;
  return pageInfo?.hasNextPage ? {after: pageInfo.endCursor} : undefined;
}

/** Fetches the current state of a message. Searches as many events as are loaded. */
export async function fetchMessage(client: ApolloClient, profileId: string, messageId: string) {
  const query = ChatList_EventsDocument;
  const variables = getDefaultChatListQueryVariables(profileId);
  const loaded = client.readQuery({query, variables});
  // Plus one page, as there may be new messages.
  const first = variables.first + (loaded ? getChatEvents(loaded).length : 0);
  const data = await queryUncached(client, query, {...variables, first});
  return data && getChatMessages(data).find(({id}) => id === messageId);
}

/**
 * Adds a sent message to the cached conversation without a refetch. `isSent` tells the cache's merge function that
 * there may be missing events around it.
 */
export function addSentMessage(cache: ApolloCache, profileId: string, message: ChatMessage) {
  const node = cache.writeFragment({fragment: ChatListItemFragmentDoc, fragmentName: 'ChatListItem', data: message});
  if (!node) return;
  cache.modify({
    id: cache.identify({__typename: 'Client', id: profileId}),
    fields: {
      events(events: StoreObject | Reference, {storeFieldName, readField}) {
        // Filtered lists are refetched, as the message may not match the filter.
        if (storeFieldName.includes('attachmentFileKind')) return events;
        const edges = readField<readonly StoreObject[]>('edges', events) ?? [];
        if (edges.some(edge => readField<Reference>('node', edge)?.__ref === node.__ref)) return events;
        const getTime = (edge: StoreObject) =>
          Date.parse(readField<string>('createdAt', readField<Reference>('node', edge)) ?? '');
        const newer = edges.filter(edge => getTime(edge) > Date.parse(message.createdAt ?? ''));
        // Older than all loaded events, so it comes with its own page.
        if (edges.length > 0 && newer.length === edges.length) return events;
        const sent = {__typename: 'ClientEventEdge', node, isSent: true};
        return {...events, edges: [...newer, sent, ...edges.slice(newer.length)]};
      },
    },
  });
}

/** `update` function for mutations that send a message. */
export const sendMessageUpdater =
  (profileId: string) =>
  (cache: ApolloCache, {data}: {data?: ChatInputSharedMessageSendMutation | null}) => {
    const message = data?.messageSend?.message;
    if (message) addSentMessage(cache, profileId, message);
  };
