import {NetworkStatus} from '@apollo/client';
import {useApolloClient, useQuery} from '@apollo/client/react';
import {useCallback, useEffect, useMemo, useRef, useState} from 'react';

import {ChatList_EventsDocument, type ChatList_EventsQuery} from '@/api/operations/messenger/ChatList.generated';
import {FileKind} from '@/api/schemaTypes.generated';
import {reloadWith} from '@/core/graphql/refetchShown';
import {onSecondChance} from '@/core/secondChance';
import {useNextPage} from '@/shared/screen/useNextPage';

import {getChatEvents, getDefaultChatListQueryVariables, getNextPage, isDeleted} from '../model/chatEvents';

/** The library tells of a change in the cache a moment later. */
const untilTold = () => new Promise(resolve => setTimeout(resolve));

/** What has happened in a conversation, the newest first. */
export function useChatEvents(profileId: string) {
  const client = useApolloClient();
  const [isVideoFilterActive, setIsVideoFilterActive] = useState(false);
  const query = useQuery(ChatList_EventsDocument, {
    variables: {
      ...getDefaultChatListQueryVariables(profileId),
      filters: isVideoFilterActive ? {attachmentFileKind: FileKind.Video} : {},
    },
    fetchPolicy: 'cache-first',
    refetchWritePolicy: 'merge',
  });
  const {data, observable, networkStatus} = query;
  // Deleted ones would hold a time, and the place of the newest, with nothing to be seen there.
  const events = useMemo(() => data && getChatEvents(data).filter(event => !isDeleted(event)), [data]);
  const getLoaded = useCallback(
    () => observable.getCurrentResult().data as ChatList_EventsQuery | undefined,
    [observable],
  );

  const [isNewestShown, setIsNewestShown] = useState(true);
  const readsNewest = useRef(true);
  const showNewest = useCallback((isShown: boolean) => {
    readsNewest.current = isShown;
    setIsNewestShown(isShown);
  }, []);

  /**
   * Brings what is new. At the newest end the list begins anew with it, since others may have changed or deleted what is older;
   * who reads further up keeps what is loaded. False when it must be asked for once more.
   */
  const renew = useCallback(async () => {
    const {variables} = observable;
    const before = getLoaded();
    const {first} = variables;
    // Short ones need two pages to fill a screen, which must not flicker.
    const count = before && readsNewest.current ? getChatEvents(before).length : 0;
    const {data: answer} = await client.query({
      query: ChatList_EventsDocument,
      variables: {...variables, first: Math.max(first, Math.min(count, 2 * first))},
      fetchPolicy: 'no-cache',
    });
    if (!answer) throw new Error('No answer');
    // The filter has changed.
    if (observable.variables !== variables) return true;
    // Something was sent meanwhile, or a page has come: the answer is laid over it.
    const isOutdated = before !== undefined && getLoaded() !== before;
    const beginsAnew = before !== undefined && readsNewest.current && !isOutdated;
    client.writeQuery({query: ChatList_EventsDocument, variables, data: answer, overwrite: beginsAnew});
    await untilTold();
    return !isOutdated || !readsNewest.current;
  }, [client, observable, getLoaded]);

  // One after another: the answer of an earlier request would take away what a later one has brought.
  const [answerCount, setAnswerCount] = useState(0);
  const refetching = useRef<Promise<void>>(undefined);
  const isWanted = useRef(false);
  const hasFailed = useRef(false);
  const refetch = useCallback(() => {
    const ask = async () => {
      while (isWanted.current) {
        isWanted.current = false;
        try {
          if (!(await renew())) isWanted.current = true;
          hasFailed.current = false;
          setAnswerCount(count => count + 1);
        } catch {
          hasFailed.current = true; // what was known stays
        }
      }
      refetching.current = undefined;
    };
    isWanted.current = true;
    refetching.current ??= ask();
    return refetching.current;
  }, [renew]);

  // Who opens it, filters it or comes back to its newest end.
  useEffect(() => {
    if (isNewestShown) void refetch();
  }, [isNewestShown, isVideoFilterActive, refetch]);
  useEffect(() => reloadWith(observable, refetch), [observable, refetch]);
  useEffect(
    () =>
      onSecondChance(() => {
        if (hasFailed.current) void refetch();
      }),
    [refetch],
  );

  const nextPage = useNextPage(
    async () => {
      const loaded = getLoaded();
      const variables = loaded && getNextPage(loaded);
      if (!variables) return;
      const {error} = await observable.fetchMore({variables, errorPolicy: 'all'});
      // Never when it is asked again before that.
      await untilTold();
      // One sick event leaves the others. Without any, what was known has taken their place.
      const joined = getLoaded();
      if (error && joined && getChatEvents(joined).length === getChatEvents(loaded).length) throw error;
    },
    {isRestarting: false},
  );
  return {
    ...nextPage,
    query,
    events,
    /** Grows with each answer to `refetch`. */
    answerCount,
    isLoadingMore: networkStatus === NetworkStatus.fetchMore,
    refetch,
    isNewestShown,
    /** For the list, as it is scrolled. */
    showNewest,
    isVideoFilterActive,
    /** The other list begins at its newest end. */
    filterVideos: useCallback(
      (isActive: boolean) => {
        setIsVideoFilterActive(isActive);
        showNewest(true);
      },
      [showNewest],
    ),
  };
}
