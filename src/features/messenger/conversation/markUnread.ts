import type {ApolloClient, TypedDocumentNode} from '@apollo/client';

import {refetchActive} from '@/core/graphql/refetchActive';
import {clientListQueries} from '@/shared/conversation';

/** Marks messages as unread for a coach. Errors are ignored: the client list shows the actual state. */
export async function markUnread<Data, Variables extends Record<string, string>>(
  client: ApolloClient,
  mutation: TypedDocumentNode<Data, Variables>,
  variables: NoInfer<Variables>,
) {
  try {
    await client.mutate({mutation, variables: variables as never, context: {canRetry: true}});
  } catch {
    return;
  }
  await refetchActive(client, clientListQueries);
}
