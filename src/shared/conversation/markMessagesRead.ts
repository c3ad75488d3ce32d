import type {ApolloClient, TypedDocumentNode} from '@apollo/client';

import {refetchActive} from '@/core/graphql/refetchActive';

import {clientListQueries} from './clientListQueries';

/**
 * Marks a client's conversation as read and returns whether it succeeded. The unread count is only cleared after the
 * server has confirmed.
 */
export async function markMessagesRead<Data>(
  client: ApolloClient,
  mutation: TypedDocumentNode<Data, {profileId: string}>,
  profileId: string,
) {
  let hadUnread = false;
  const setCount = (change: (count: number | null) => number | null) =>
    client.cache.modify<{unreadMessageCount: number | null}>({
      id: client.cache.identify({__typename: 'Profile', id: profileId}),
      fields: {
        unreadMessageCount: count => {
          hadUnread ||= count !== 0;
          return change(count);
        },
      },
    });
  // Read the count first: loading the conversation can reset it before the response arrives.
  setCount(count => count);
  try {
    await client.mutate({mutation, variables: {profileId}, context: {canRetry: true}});
  } catch {
    return false;
  }
  setCount(() => 0);
  // The client list may be filtered by unread messages, or may have been fetched before this.
  if (hadUnread) void refetchActive(client, clientListQueries);
  return true;
}
