import {type ApolloClient, NetworkStatus, type ObservableQuery, type OperationVariables} from '@apollo/client';
import {useEffect, useMemo, useRef, useState} from 'react';

import {reloadWith} from '@/core/graphql/refetchActive';
import {waitForCacheUpdate, waitForOtherRefetches} from '@/core/graphql/waitForCacheUpdate';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {isNotFound} from '@/shared/errors';

import {useNextPage} from './useNextPage';

/** What `useQuery` returned. */
interface PagedQuery<Data, Variables extends OperationVariables> {
  client: ApolloClient;
  observable: ObservableQuery<Data, Variables>;
  data?: Data;
  networkStatus: NetworkStatus;
}

interface PagesOptions<Data, Variables, Row> {
  /** The rows of an answer. */
  items: (data: Data) => readonly Row[] | null | undefined;
  /** The variables that ask for what follows these rows; none when the answer says that there is no more. */
  next: (rows: readonly Row[], data: Data) => Partial<Variables> | null | false | undefined;
  /** A later page with fewer rows is the last. Without a size an empty one is, and the end costs one more request. */
  pageSize?: number;
  /** The variables that ask for this many rows from the beginning: for `reload`, and when others have moved the pages. */
  first?: (count: number) => Partial<Variables>;
  /** How many there are in all, where the server says so. */
  total?: (data: Data) => number | null | undefined;
}

/** An earlier failure stands beside the data until that changes, and the answer may have been the same. */
function clearError<Data, Variables extends OperationVariables>(query: ObservableQuery<Data, Variables>) {
  const {fetchPolicy} = query.options;
  void query.reobserve({fetchPolicy: 'cache-first'});
  query.options.fetchPolicy = fetchPolicy;
}

/** The row's id. A favourite has none, but its meal has. */
function getKey(row: unknown) {
  const parts = [row, ...Object.values(row as object)] as ({id?: string} | null)[];
  return parts.find(part => part?.id)?.id;
}

/** How many rows others have added above the next page since the list was loaded. Undefined if none of the page is loaded. */
function countAdded(loaded: readonly unknown[], page: readonly unknown[], offset: number) {
  const places = new Map(loaded.map((row, place) => [getKey(row), place]));
  const known = page.findIndex(row => places.has(getKey(row)));
  return known < 0 ? undefined : offset + known - (places.get(getKey(page[known])) ?? 0);
}

/**
 * A list that comes page by page. `offsetPagination` or `cursorPages` (`core/graphql/cache`) put its pages together. To pull it down is
 * `query.refetch`: it begins anew.
 *
 *     const query = useQuery(JournalScreen_EntriesDocument, {variables: {offset: 0, limit: 20}});
 *     const pages = usePages(query, {items: ({entries}) => entries, next: ({length}) => ({offset: length}), pageSize: 20});
 *     <List data={pages.items} onEndReached={pages.loadMore} ListFooterComponent={<NextPageRow {...pages} />} />
 */
export function usePages<Data, Variables extends OperationVariables, Row>(
  {client, observable, data, networkStatus}: PagedQuery<Data, Variables>,
  {items: getItems, next, pageSize = 1, first, total}: PagesOptions<Data, Variables, Row>,
) {
  const getRows = (answer: Data | undefined): readonly Row[] => (answer && getItems(answer)) ?? [];
  // Lists take rows in a new array for new rows, and ask for more.
  // oxlint-disable-next-line react/exhaustive-deps -- the same answer has the same rows
  const items = useMemo(() => getRows(data), [data]);

  // How many there were when the last page had come. A list that begins anew may have more.
  const [end, setEnd] = useState(Infinity);
  const isRestarting = networkStatus < NetworkStatus.ready && networkStatus !== NetworkStatus.fetchMore;
  if (isRestarting && end !== Infinity) setEnd(Infinity);

  const getLoaded = () => observable.getCurrentResult().data as Data | undefined;

  const lastTurn = useRef(0);
  /** Asks for this many rows from the beginning, and puts them in the place of what is loaded, without a sign of it. */
  const renew = async (wanted: number): Promise<void> => {
    const {variables} = observable;
    const turn = ++lastTurn.current;
    const size = Math.max(wanted, pageSize);
    const {data: answer, error} = await client.query({
      query: observable.query,
      variables: {...variables, ...first?.(size)} as Variables,
      fetchPolicy: 'no-cache',
      errorPolicy: 'all',
      context: {list: variables},
    });
    // Another list stands there now, or later news are on their way.
    if (observable.variables !== variables || lastTurn.current !== turn) return;
    if (!answer || isNotFound(error) || (error && !getItems(answer as Data))) throw error ?? new Error('No answer');
    // A page has come meanwhile.
    const {length} = getRows(getLoaded());
    if (length > size) return renew(length);
    observable.updateQuery(() => answer as never);
    await waitForCacheUpdate();
    if (observable.getCurrentResult().error) clearError(observable);
    const count = getRows(getLoaded()).length;
    setEnd(pageSize > 1 && count < size ? count : Infinity);
  };

  const isMoreWanted = useRef(false);
  const nextPage = useNextPage(
    async () => {
      isMoreWanted.current = isRestarting;
      const loaded = getLoaded();
      const variables = loaded && !isRestarting && getRows(loaded).length < end && next(getRows(loaded), loaded);
      if (!variables) return;
      const list = observable.variables;
      // Without a total, start from the last loaded row: if it isn't there, others have deleted a row above it.
      const offset: number = variables.offset ?? 0;
      const overlap = first && !total && offset > 0 ? 1 : 0;
      const {data, error} = await observable.fetchMore({
        variables: overlap ? {...variables, ...(pageSize > 1 && first?.(pageSize + 1)), offset: offset - 1} : variables,
        errorPolicy: 'all',
        context: {...observable.options.context, list},
        // Not yet: the page may not follow what is there.
        updateQuery: () => undefined as never,
      });
      const answer = data as Data | undefined;
      const page = getRows(answer);
      const rows = getRows(getLoaded());
      // Another list stands there now, or it has begun anew.
      if (observable.variables !== list || rows.length < getRows(loaded).length) return;
      // Where no page has come, the list that is known stands in its place.
      const known = new Set(rows.map(getKey));
      const hasPage =
        answer && getItems(answer) && (page.length <= overlap || page.some(row => !known.has(getKey(row))));
      if (error && !hasPage) throw error;
      const getTotal = (response: Data | undefined) => (response && total?.(response)) ?? 0;
      const news =
        countAdded(rows, page, rows.length - overlap) ?? (overlap ? -1 : getTotal(answer) - getTotal(loaded));
      if (first && news !== 0) return renew(rows.length + news + Math.max(page.length, pageSize));
      client.writeQuery({
        query: observable.query,
        variables: {...list, ...variables} as Variables,
        data: answer as never,
      });
      await waitForCacheUpdate();
      if (page.length < pageSize || page.length <= overlap) setEnd(getRows(getLoaded()).length);
    },
    {isRestarting},
  );
  // A short list says only once that its end is near, maybe while it begins anew.
  useEffect(() => {
    if (!isRestarting && isMoreWanted.current) nextPage.loadMore();
    // oxlint-disable-next-line react/exhaustive-deps -- the function stays the same
  }, [isRestarting]);

  const reloading = useRef<Promise<void>>(undefined);
  /** Asks for all that is loaded: who comes back finds news, and the place they left. */
  const reload = useLatestCallback(() => {
    reloading.current ??= waitForOtherRefetches().then(async () => {
      reloading.current = undefined;
      const {length} = getRows(getLoaded());
      // Who has seen the end sees what has come after it, too.
      await renew(length < end ? length : length + pageSize).catch(async (error: unknown) => {
        // What was known stays, unless somebody has deleted what the list belongs to: the query then says so.
        if (isNotFound(error)) await observable.refetch().catch(() => undefined);
      });
    });
  });
  const canReload = Boolean(first);
  useEffect(() => {
    if (!canReload) return;
    return reloadWith(observable, () => {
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
