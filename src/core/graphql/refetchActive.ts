import type {ApolloClient, DocumentNode, ObservableQuery} from '@apollo/client';

import {hasMissingFields} from './partialResponseLink';
import {waitForCacheUpdate} from './waitForCacheUpdate';

type Reload = () => Promise<void> | undefined;

const reloads = new WeakMap<object, Reload>();

/** For a list of several pages: how it is asked for again without losing any. Gives the operation that ends it. */
export function reloadWith(query: object, reload: Reload) {
  reloads.set(query, reload);
  return () => void reloads.delete(query);
}

/** Asks one shown query again, all that is loaded of it, and gives the answer. */
export async function refetchQuery<Data>(query: ObservableQuery<Data>): Promise<unknown> {
  const reload = query.getCurrentResult().data && reloads.get(query);
  if (!reload) return (await query.refetch()).data;
  await reload();
  await waitForCacheUpdate();
  return query.getCurrentResult().data;
}

/** It never fails: the screens keep what they know. */
const refetchQueries = (client: ApolloClient, isMeant: (query: ObservableQuery) => boolean) =>
  Promise.allSettled([...client.getObservableQueries()].filter(isMeant).map(query => refetchQuery(query)));

/**
 * Asks the server again for whatever the open screens show of these queries: after a write whose answer doesn't bring their
 * data. Screens that open later ask anyway.
 */
export const refetchActive = (client: ApolloClient, queries: readonly DocumentNode[]) =>
  refetchQueries(client, ({options}) => queries.includes(options.query) && options.fetchPolicy !== 'cache-only');

/**
 * Asks again for all that is shown, since much may have changed. Only for what goes by the cache: what is asked for past it is
 * being filled in or corrected, and stays as it was opened.
 */
export const refetchAll = (client: ApolloClient) =>
  refetchQueries(client, ({options}) => ['cache-and-network', 'cache-first'].includes(options.fetchPolicy));

/** Asks again for what the open screens lack because its query, or one row of it, has failed, also on those that lie below. */
export const refetchFailed = (client: ApolloClient) =>
  refetchQueries(client, query => {
    const {error, loading} = query.getCurrentResult();
    return !loading && (Boolean(error) || hasMissingFields(client, query));
  });
