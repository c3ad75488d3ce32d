import type {ApolloClient, DocumentNode} from '@apollo/client';

/**
 * Asks the server again for whatever the open screens show of these queries: after a write whose answer doesn't bring their
 * data. Screens that open later ask anyway. It never fails: what was saved is saved, and the screens keep what they know.
 */
export const refetchShown = (client: ApolloClient, queries: readonly DocumentNode[]) =>
  Promise.allSettled(
    client.refetchQueries({include: 'active', onQueryUpdated: ({options}) => queries.includes(options.query)}).results,
  );
