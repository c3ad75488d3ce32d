import type {ApolloClient, TypedDocumentNode} from '@apollo/client';

import {refetchActive} from '@/core/graphql/refetchActive';
import {clientListQueries} from '@/shared/conversation';

/** Lets a coach come back to what a client has written. When it fails nobody is told: their list shows that it stays read. */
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
