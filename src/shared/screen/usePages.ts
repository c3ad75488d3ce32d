import {type ApolloClient, NetworkStatus, type ObservableQuery, type OperationVariables} from '@apollo/client';
import {useEffect, useMemo, useRef, useState} from 'react';

import {reloadWith} from '@/core/graphql/refetchShown';
import {useLatestCallback} from '@/core/react/useLatestCallback';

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
  /** The variables that ask for this many rows from the beginning, for `reload`. */
  first?: (count: number) => Partial<Variables>;
}

/**
 * A list that comes page by page. `offsetPages` or `cursorPages` (`core/graphql/cache`) put its pages together.
 *
 *     const query = useQuery(JournalScreen_EntriesDocument, {variables: {offset: 0, limit: 20}});
 *     const pages = usePages(query, {items: ({entries}) => entries, next: ({length}) => ({offset: length}), pageSize: 20});
 *     <List data={pages.items} onEndReached={pages.loadMore} ListFooterComponent={<NextPageRow {...pages} />} />
 */
export function usePages<Data, Variables extends OperationVariables, Row>(
  {client, observable, data, networkStatus}: PagedQuery<Data, Variables>,
  {items: getItems, next, pageSize = 1, first}: PagesOptions<Data, Variables, Row>,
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

  const isMoreWanted = useRef(false);
  const nextPage = useNextPage(
    async () => {
      isMoreWanted.current = isRestarting;
      const loaded = getLoaded();
      const {length} = getRows(loaded);
      const variables = loaded && !isRestarting && length < end && next(getRows(loaded), loaded);
      if (!variables) return;
      const page = await observable.fetchMore({variables});
      // The library tells of it a moment later, but never when it is asked again before that.
      await new Promise(resolve => setTimeout(resolve));
      const count = getRows(getLoaded()).length;
      // Fewer than before: the list has begun anew meanwhile.
      if (getRows(page.data as Data | undefined).length < pageSize && count >= length) setEnd(count);
    },
    {isRestarting},
  );
  // A short list says only once that its end is near, maybe while it begins anew.
  useEffect(() => {
    if (!isRestarting && isMoreWanted.current) nextPage.loadMore();
    // oxlint-disable-next-line react/exhaustive-deps -- the function stays the same
  }, [isRestarting]);

  /** Asks for all that is loaded in one request, without a sign of it: who comes back finds news, and the place they left. */
  const reloads = useRef(0);
  const reloading = useRef<Promise<void>>(undefined);
  const reload = useLatestCallback(() => {
    const {variables} = observable;
    const count = ++reloads.current;
    const ask = async (): Promise<void> => {
      const {length} = getRows(getLoaded());
      const {data: answer} = await client.query({
        query: observable.query,
        variables: {...variables, ...first?.(length)} as Variables,
        fetchPolicy: 'no-cache',
        errorPolicy: 'none',
      });
      // Another list stands there now, later news are on their way, or there is a page more.
      if (observable.variables !== variables || reloads.current !== count) return;
      if (getRows(getLoaded()).length > length) return ask();
      observable.updateQuery(() => answer as never);
    };
    reloading.current = ask().catch(() => undefined); // what was known stays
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
