import type {ApolloClient, TypedDocumentNode} from '@apollo/client';

import {refetchActive} from '@/core/graphql/refetchActive';

import {clientListQueries} from './clientListQueries';

/**
 * Tells the server that the user has seen a client's conversation. The count of its unread messages goes out with the answer;
 * without one they stay unread. Gives whether it has come.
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
  // The conversation, which opens beside this, may tell first that nothing is unread any more.
  setCount(count => count);
  try {
    await client.mutate({mutation, variables: {profileId}, context: {canRetry: true}});
  } catch {
    return false;
  }
  setCount(() => 0);
  // The coach's list may show the unread alone, and counts them. It may have been asked for before this.
  if (hadUnread) void refetchActive(client, clientListQueries);
  return true;
}
