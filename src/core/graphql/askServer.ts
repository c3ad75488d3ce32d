import type {ApolloClient, OperationVariables, TypedDocumentNode} from '@apollo/client';

import {withTimeLimit} from '@/core/withTimeLimit';

/** Whoever pressed "Save" waits for it. */
const LOOK_LIMIT_MS = 10_000;

/**
 * Looks what the server holds at this moment, for `hasArrived`: one request of its own, which leaves alone what the screens
 * show. It fails with any error, and without a network at once, since "it isn't there" must be certain.
 */
export const askServer = <Data, Variables extends OperationVariables>(
  client: ApolloClient,
  query: TypedDocumentNode<Data, Variables>,
  variables: NoInfer<Variables>,
) =>
  withTimeLimit(LOOK_LIMIT_MS, async signal => {
    const {data} = await client.query({
      query,
      variables,
      fetchPolicy: 'no-cache',
      errorPolicy: 'none',
      context: {isRepeatable: false, fetchOptions: {signal}},
    });
    return data;
  });

/** Whether a list that `askServer` has brought is without this one. It is empty where it is null, since nothing has failed. */
export const lacks = (list: readonly {id: string}[] | null | undefined, id: string | undefined) =>
  list === null || (list?.every(one => one.id !== id) ?? false);
