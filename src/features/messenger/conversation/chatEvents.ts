import type {ApolloCache, Reference, StoreObject} from '@apollo/client';

import type {
  ChatInputSharedMessageSendMutation,
  ChatList_EventsQuery,
  ChatList_EventsQueryVariables,
} from '@/api/operations/messenger/ChatList.generated';
import {ChatListItemFragmentDoc} from '@/api/operations/messenger/ChatListItem.generated';
import {toGlobalId} from '@/core/graphql/toGlobalId';

import type {ChatEvent, ChatMessage} from './chatItem.types';

export const isMessage = (event: {__typename: string}): event is ChatMessage => event.__typename === 'Message';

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

/** The entries of an answer, the newest first. */
export function getChatEvents({node}: ChatList_EventsQuery): ChatEvent[] {
  const edges = node?.__typename === 'Client' ? node.events?.edges : undefined;
  return edges?.map(edge => edge.node).filter(isChatEvent) ?? [];
}

export const getChatMessages = (data: ChatList_EventsQuery) => getChatEvents(data).filter(isMessage);

/**
 * Puts a message that has just been sent in front of a conversation: at once, without waiting for what else is new. The mark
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
        return {...events, edges: [{__typename: 'ClientEventEdge', node, isSent: true}, ...edges]};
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
