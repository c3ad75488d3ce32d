import {type ApolloClient, NetworkStatus, type ObservableQuery, type OperationVariables} from '@apollo/client';
import {useEffect, useMemo, useRef, useState} from 'react';

import {hasFailed, markFailed} from '@/core/graphql/partialResponseLink';
import {registerRefetch} from '@/core/graphql/refetchActive';
import type {RequestContext} from '@/core/graphql/RequestContext';
import {waitForCacheUpdate, waitForOtherRefetches} from '@/core/graphql/waitForCacheUpdate';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {isNotFound} from '@/shared/errors';

import {useNextPage} from './useNextPage';

/** The result of `useQuery`. */
interface PagedQuery<Data, Variables extends OperationVariables> {
  client: ApolloClient;
  observable: ObservableQuery<Data, Variables>;
  data?: Data;
  networkStatus: NetworkStatus;
}

interface PagesOptions<Data, Variables, Row> {
  /** Returns the rows of a response. */
  items: (data: Data) => readonly Row[] | null | undefined;
  /** Returns the variables for the page after these rows, or nothing if the response says that there are no more. */
  next: (rows: readonly Row[], data: Data) => Partial<Variables> | null | false | undefined;
  /** A page with fewer rows is the last one. Without `pageSize`, the list ends with an empty page, which costs one more request. */
  pageSize?: number;
  /** Returns the variables for the first `count` rows. Used by `reload`, and when rows were added or deleted between two pages. */
  first?: (count: number) => Partial<Variables>;
  /** Returns the total number of rows, if the server sends it. */
  total?: (data: Data) => number | null | undefined;
}

/** Apollo keeps an earlier error until the data changes, and the new data may be the same. */
function clearError<Data, Variables extends OperationVariables>(query: ObservableQuery<Data, Variables>) {
  const {fetchPolicy} = query.options;
  void query.reobserve({fetchPolicy: 'cache-first'});
  query.options.fetchPolicy = fetchPolicy;
}

/** The row's id, or that of an object in it: a favourite has no id, but its meal does. */
function getKey(row: unknown) {
  const parts = [row, ...Object.values(row as object)] as ({id?: string} | null)[];
  return parts.find(part => part?.id)?.id;
}

/** How many rows were added above `page` since the list was loaded. Undefined if the page and the list have no row in common. */
function countAdded(loaded: readonly unknown[], page: readonly unknown[], offset: number) {
  const positions = new Map(loaded.map((row, position) => [getKey(row), position]));
  const firstLoaded = page.findIndex(row => positions.has(getKey(row)));
  return firstLoaded < 0 ? undefined : offset + firstLoaded - (positions.get(getKey(page[firstLoaded])) ?? 0);
}

/**
 * A paginated list. Its field needs `offsetPagination` or `cursorPagination` in `core/graphql/cache`. For pull-to-refresh, use
 * `query.refetch`, which starts again with the first page.
 *
 *     const query = useQuery(JournalScreen_EntriesDocument, {variables: {offset: 0, limit: 20}});
 *     const pages = usePages(query, {items: ({entries}) => entries, next: ({length}) => ({offset: length}), pageSize: 20});
 *     <List data={pages.items} onEndReached={pages.loadMore} ListFooterComponent={<NextPageRow {...pages} />} />
 */
export function usePages<Data, Variables extends OperationVariables, Row>(
  {client, observable, data, networkStatus}: PagedQuery<Data, Variables>,
  {items: getItems, next, pageSize = 1, first, total}: PagesOptions<Data, Variables, Row>,
) {
  const getRows = (response: Data | undefined): readonly Row[] => (response && getItems(response)) ?? [];
  // Memoized, because lists call `onEndReached` again for a new array.
  // oxlint-disable-next-line react/exhaustive-deps -- the same response has the same rows
  const items = useMemo(() => getRows(data), [data]);

  // Number of rows once the last page is loaded. Reset when the list restarts, because there may be more by then.
  const [end, setEnd] = useState(Infinity);
  const isRestarting = networkStatus < NetworkStatus.ready && networkStatus !== NetworkStatus.fetchMore;
  if (isRestarting && end !== Infinity) setEnd(Infinity);

  const getLoaded = () => observable.getCurrentResult().data as Data | undefined;

  const latestReload = useRef(0);
  /** Replaces the loaded rows with the first `wanted` rows from the server, without a loading state. */
  const reloadRows = async (wanted: number): Promise<void> => {
    const {variables} = observable;
    const reloadId = ++latestReload.current;
    const size = Math.max(wanted, pageSize);
    const {data: response, error} = await client.query({
      query: observable.query,
      variables: {...variables, ...first?.(size)} as Variables,
      fetchPolicy: 'no-cache',
      errorPolicy: 'all',
      context: {listVariables: variables} satisfies RequestContext,
    });
    // The screen shows another list by now, or a later reload has started.
    if (observable.variables !== variables || latestReload.current !== reloadId) return;
    if (!response || isNotFound(error) || (error && !getItems(response as Data)))
      throw error ?? new Error('The response is empty');
    // Another page was loaded in the meantime.
    const {length} = getRows(getLoaded());
    if (length > size) return reloadRows(length);
    observable.updateQuery(() => response as never);
    await waitForCacheUpdate();
    if (observable.getCurrentResult().error) clearError(observable);
    const count = getRows(getLoaded()).length;
    setEnd(pageSize > 1 && count < size ? count : Infinity);
  };

  const needsNextPage = useRef(false);
  const nextPage = useNextPage(
    async () => {
      needsNextPage.current = isRestarting;
      const loaded = getLoaded();
      const variables = loaded && !isRestarting && getRows(loaded).length < end && next(getRows(loaded), loaded);
      if (!variables) return;
      const list = observable.variables;
      // Without a total, start from the last loaded row: if it isn't there, others have deleted a row above it.
      const offset: number = variables.offset ?? 0;
      const overlap = first && !total && offset > 0 ? 1 : 0;
      const needsReload = first && hasFailed(client, observable);
      const {data, error} = await observable.fetchMore({
        variables: overlap ? {...variables, ...(pageSize > 1 && first?.(pageSize + 1)), offset: offset - 1} : variables,
        errorPolicy: 'all',
        context: {...observable.options.context, listVariables: list} satisfies RequestContext,
        // Don't write to the cache yet: rows may be missing between the list and this page.
        updateQuery: () => undefined as never,
      });
      const response = data as Data | undefined;
      const page = getRows(response);
      const rows = getRows(getLoaded());
      // The screen shows another list by now, or the list was restarted.
      if (observable.variables !== list || rows.length < getRows(loaded).length) return;
      // A complete page doesn't update the rows above it.
      if (needsReload) markFailed(client, observable);
      // After an error, the response may hold the cached rows and no new page.
      const loadedKeys = new Set(rows.map(getKey));
      const hasPage =
        response && getItems(response) && (page.length <= overlap || page.some(row => !loadedKeys.has(getKey(row))));
      if (error && !hasPage) throw error;
      const getTotal = (result: Data | undefined) => (result && total?.(result)) ?? 0;
      const addedCount =
        countAdded(rows, page, rows.length - overlap) ?? (overlap ? -1 : getTotal(response) - getTotal(loaded));
      if (first && addedCount !== 0) return reloadRows(rows.length + addedCount + Math.max(page.length, pageSize));
      client.writeQuery({
        query: observable.query,
        variables: {...list, ...variables} as Variables,
        data: response as never,
      });
      await waitForCacheUpdate();
      if (page.length < pageSize || page.length <= overlap) setEnd(getRows(getLoaded()).length);
    },
    {isRestarting},
  );
  // A short list calls `loadMore` only once, possibly during a restart. Load the page afterwards.
  useEffect(() => {
    if (!isRestarting && needsNextPage.current) nextPage.loadMore();
    // oxlint-disable-next-line react/exhaustive-deps -- `loadMore` is stable
  }, [isRestarting]);

  const reloading = useRef<Promise<void>>(undefined);
  /** Refetches all loaded rows, so that the scroll position is kept. */
  const reload = useLatestCallback(() => {
    reloading.current ??= waitForOtherRefetches().then(async () => {
      reloading.current = undefined;
      const {length} = getRows(getLoaded());
      // If the user has seen the end, also load rows that were added there.
      await reloadRows(length < end ? length : length + pageSize).catch(async (error: unknown) => {
        // Keep the loaded rows after an error. If the list's owner was deleted, refetch to show that.
        if (isNotFound(error)) await observable.refetch().catch(() => undefined);
        else markFailed(client, observable);
      });
    });
  });
  const canReload = Boolean(first);
  useEffect(() => {
    if (!canReload) return;
    return registerRefetch(observable, () => {
      reload();
      return reloading.current;
    });
  }, [canReload, observable, reload]);

  return {
    ...nextPage,
    items,
    hasMore: Boolean(data && items.length < end && next(items, data)),
    isLoadingMore: networkStatus === NetworkStatus.fetchMore,
    reload,
  };
}
