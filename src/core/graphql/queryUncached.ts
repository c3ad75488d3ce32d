import type {ApolloClient, OperationVariables, TypedDocumentNode} from '@apollo/client';

import {withTimeout} from '@/core/withTimeout';

/** Whoever pressed "Save" waits for it. */
const UNCACHED_QUERY_TIMEOUT_MS = 10_000;

/**
 * Looks what the server holds at this moment, for `isApplied`: one request of its own, which leaves alone what the screens
 * show. It fails with any error, and without a network at once, since "it isn't there" must be certain.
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

/** Whether a list that `queryUncached` has brought is without this one. It is empty where it is null, since nothing has failed. */
export const lacksId = (list: readonly {id: string}[] | null | undefined, id: string | undefined) =>
  list === null || (list?.every(one => one.id !== id) ?? false);
