import type {ApolloClient, DocumentNode} from '@apollo/client';

const reloads = new WeakMap<object, () => void>();

/** For a list of several pages: how it is asked for again without losing any. Gives the operation that ends it. */
export function reloadWith(query: object, reload: () => void) {
  reloads.set(query, reload);
  return () => void reloads.delete(query);
}

/**
 * Asks the server again for whatever the open screens show of these queries: after a write whose answer doesn't bring their
 * data. Screens that open later ask anyway. It never fails: what was saved is saved, and the screens keep what they know.
 */
export const refetchShown = (client: ApolloClient, queries: readonly DocumentNode[]) =>
  Promise.allSettled(
    client.refetchQueries({
      include: 'active',
      onQueryUpdated: query => {
        if (!queries.includes(query.options.query)) return false;
        const reload = reloads.get(query);
        reload?.();
        return !reload;
      },
    }).results,
  );
