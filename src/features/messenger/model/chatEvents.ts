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

/** Deleted, as the server calls it: it stays in the list, and nothing of it is shown. */
export const isDeleted = (event: ChatEvent) => isMessage(event) && Boolean(event.archivedAt);

const KINDS: string[] = [
  'Message',
  'TrackingActivityLog',
  'TrackingActivityLogBundle',
] satisfies ChatEvent['__typename'][];
const isChatEvent = (node: {__typename: string} | null | undefined): node is ChatEvent =>
  Boolean(node && KINDS.includes(node.__typename));

/** The newest page of all that has happened in a conversation. */
export const getDefaultChatListQueryVariables = (profileId: string): ChatList_EventsQueryVariables => ({
  globalClientId: toGlobalId('Client', profileId),
  first: 13,
  after: null,
  filters: {},
  bundleTrackingEvents: true,
});

export const selectEdges = ({node}: ChatList_EventsQuery) =>
  node?.__typename === 'Client' ? node.events?.edges : undefined;

/** The entries of an answer, the newest first. */
export const getChatEvents = (data: ChatList_EventsQuery): ChatEvent[] =>
  selectEdges(data)
    ?.map(edge => edge.node)
    .filter(isChatEvent) ?? [];

export const getChatMessages = (data: ChatList_EventsQuery) => getChatEvents(data).filter(isMessage);

/** The variables that ask for what is older than an answer's entries, if there is anything. */
export function getNextPage({node}: ChatList_EventsQuery) {
  const pageInfo = node?.__typename === 'Client' ? node.events?.pageInfo : undefined;
  return pageInfo?.hasNextPage ? {after: pageInfo.endCursor} : undefined;
}

/** Looks what the server holds of a message at this moment: among as many entries as the phone has loaded. */
export async function fetchMessage(client: ApolloClient, profileId: string, messageId: string) {
  const query = ChatList_EventsDocument;
  const variables = getDefaultChatListQueryVariables(profileId);
  const loaded = client.readQuery({query, variables});
  // Others may have written since.
  const first = variables.first + (loaded ? getChatEvents(loaded).length : 0);
  const data = await queryUncached(client, query, {...variables, first});
  return data && getChatMessages(data).find(({id}) => id === messageId);
}

/**
 * Puts a message that has just been sent, or found, into a conversation: at once, without waiting for what else is new. The mark
 * tells the cache's merge rule that there may be others between it and the next one.
 */
export function addSentMessage(cache: ApolloCache, profileId: string, message: ChatMessage) {
  const node = cache.writeFragment({fragment: ChatListItemFragmentDoc, fragmentName: 'ChatListItem', data: message});
  if (!node) return;
  cache.modify({
    id: cache.identify({__typename: 'Client', id: profileId}),
    fields: {
      events(events: StoreObject | Reference, {storeFieldName, readField}) {
        // A filtered list asks for itself whether the message belongs there.
        if (storeFieldName.includes('attachmentFileKind')) return events;
        const edges = readField<readonly StoreObject[]>('edges', events) ?? [];
        if (edges.some(edge => readField<Reference>('node', edge)?.__ref === node.__ref)) return events;
        const getTime = (edge: StoreObject) =>
          Date.parse(readField<string>('createdAt', readField<Reference>('node', edge)) ?? '');
        const newer = edges.filter(edge => getTime(edge) > Date.parse(message.createdAt ?? ''));
        // Older than all that is loaded: it comes with its own page.
        if (edges.length > 0 && newer.length === edges.length) return events;
        const sent = {__typename: 'ClientEventEdge', node, isSent: true};
        return {...events, edges: [...newer, sent, ...edges.slice(newer.length)]};
      },
    },
  });
}

/** For the `update` of the mutation that sends a message. */
export const sendMessageUpdater =
  (profileId: string) =>
  (cache: ApolloCache, {data}: {data?: ChatInputSharedMessageSendMutation | null}) => {
    const message = data?.messageSend?.message;
    if (message) addSentMessage(cache, profileId, message);
  };
