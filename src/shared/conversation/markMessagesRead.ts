import type {ApolloClient, TypedDocumentNode} from '@apollo/client';

/**
 * Tells the server that the user has seen a client's conversation. The count of its unread messages goes out with the answer;
 * without one they stay unread. Gives whether it has come.
 */
export async function markMessagesRead<Data>(
  client: ApolloClient,
  mutation: TypedDocumentNode<Data, {profileId: string}>,
  profileId: string,
) {
  try {
    await client.mutate({mutation, variables: {profileId}, context: {isRepeatable: true}});
  } catch {
    return false;
  }
  client.cache.modify({
    id: client.cache.identify({__typename: 'Profile', id: profileId}),
    fields: {unreadMessageCount: () => 0},
  });
  return true;
}
