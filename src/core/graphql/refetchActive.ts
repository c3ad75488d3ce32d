import type {ApolloClient, DocumentNode, ObservableQuery} from '@apollo/client';

import {hasFailed} from './partialResponseLink';
import {waitForCacheUpdate} from './waitForCacheUpdate';

type Refetch = () => Promise<void> | undefined;

const customRefetches = new WeakMap<object, Refetch>();

/** For paginated lists: `refetch` loads all pages again, not only the first. Returns a function that unregisters it. */
export function registerRefetch(query: object, refetch: Refetch) {
  customRefetches.set(query, refetch);
  return () => void customRefetches.delete(query);
}

/** Refetches a single query, with all its pages, and resolves with the data. */
export async function refetchQuery<Data>(query: ObservableQuery<Data>): Promise<unknown> {
  const refetch = query.getCurrentResult().data && customRefetches.get(query);
  if (!refetch) return (await query.refetch()).data;
  await refetch();
  await waitForCacheUpdate();
  return query.getCurrentResult().data;
}

/** Never rejects: if a refetch fails, the screens keep their data. */
const refetchQueries = (client: ApolloClient, shouldRefetch: (query: ObservableQuery) => boolean) =>
  Promise.allSettled([...client.getObservableQueries()].filter(shouldRefetch).map(query => refetchQuery(query)));

/**
 * Refetches these queries where an open screen uses them. Call it after a mutation whose response doesn't include the changed
 * data. Screens that are opened later fetch anyway.
 */
export const refetchActive = (client: ApolloClient, queries: readonly DocumentNode[]) =>
  refetchQueries(client, ({options}) => queries.includes(options.query) && options.fetchPolicy !== 'cache-only');

/** Refetches everything on the open screens, except uncached queries: they fill forms that the user may be editing. */
export const refetchAll = (client: ApolloClient) =>
  refetchQueries(client, ({options}) => ['cache-and-network', 'cache-first'].includes(options.fetchPolicy));

/** Refetches what failed to load, completely or in part, including on screens below the current one. */
export const refetchFailed = (client: ApolloClient) =>
  refetchQueries(client, query => {
    const {error, loading} = query.getCurrentResult();
    return !loading && (Boolean(error) || hasFailed(client, query));
  });
