import type {ApolloClient, OperationVariables, TypedDocumentNode} from '@apollo/client';

import {withTimeout} from '@/core/withTimeout';

/** Short, because the user is waiting for "Save". */
const UNCACHED_QUERY_TIMEOUT_MS = 10_000;

/**
 * Asks the server whether a mutation went through (see `isApplied`), without touching the cache. Rejects on any error: with a
 * partial response, an existing item could seem to be missing.
 */
export const queryUncached = <Data, Variables extends OperationVariables>(
  client: ApolloClient,
  query: TypedDocumentNode<Data, Variables>,
  variables: NoInfer<Variables>,
) =>
  withTimeout(UNCACHED_QUERY_TIMEOUT_MS, async signal => {
    const {data} = await client.query({
      query,
      variables,
      fetchPolicy: 'no-cache',
      errorPolicy: 'none',
      context: {canRetry: false, fetchOptions: {signal}},
    });
    return data;
  });

/** For lists from `queryUncached`. There, `null` means that the list is empty, because an error would have rejected. */
export const lacksId = (list: readonly {id: string}[] | null | undefined, id: string | undefined) =>
  list === null || (list?.every(item => item.id !== id) ?? false);
