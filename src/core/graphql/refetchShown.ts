import type {ApolloClient, DocumentNode, ObservableQuery} from '@apollo/client';

import {untilTold} from './untilTold';

type Reload = () => Promise<void> | undefined;

const reloads = new WeakMap<object, Reload>();

/** For a list of several pages: how it is asked for again without losing any. Gives the operation that ends it. */
export function reloadWith(query: object, reload: Reload) {
  reloads.set(query, reload);
  return () => void reloads.delete(query);
}

/**
 * Asks the server again for whatever the open screens show of these queries: after a write whose answer doesn't bring their
 * data. Screens that open later ask anyway. It never fails: what was saved is saved, and the screens keep what they know.
 */
export async function refetchShown(client: ApolloClient, queries: readonly DocumentNode[]) {
  const reloading: (Promise<void> | undefined)[] = [];
  const {results} = client.refetchQueries({
    include: 'active',
    onQueryUpdated: query => {
      if (!queries.includes(query.options.query)) return false;
      const reload = reloads.get(query);
      if (!reload) return true;
      reloading.push(reload());
      return false;
    },
  });
  return Promise.allSettled([...results, ...reloading]);
}

/** Asks one shown query again, all that is loaded of it, and gives the answer. */
export async function askAgain<Data>(query: ObservableQuery<Data>): Promise<unknown> {
  const reload = query.getCurrentResult().data && reloads.get(query);
  if (!reload) return (await query.refetch()).data;
  await reload();
  await untilTold();
  return query.getCurrentResult().data;
}

/**
 * Asks again for all that is shown, since much may have changed. Only for what goes by the cache: what is asked for past it is
 * being filled in or corrected, and stays as it was opened.
 */
export function refetchAll(client: ApolloClient) {
  for (const query of client.getObservableQueries()) {
    const {fetchPolicy} = query.options;
    // What was known stays.
    if (['cache-and-network', 'cache-first'].includes(fetchPolicy)) askAgain(query).catch(() => undefined);
  }
}
