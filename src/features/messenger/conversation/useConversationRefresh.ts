import type {ObservableQuery} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';
import {type RefObject, useCallback, useEffect, useRef, useState} from 'react';

import {
  ChatList_EventsDocument,
  type ChatList_EventsQuery,
  type ChatList_EventsQueryVariables,
} from '@/api/operations/messenger/ChatList.generated';
import {registerRefetch} from '@/core/graphql/refetchActive';
import {waitForCacheUpdate, waitForOtherRefetches} from '@/core/graphql/waitForCacheUpdate';
import {onRetryTriggered} from '@/core/retryTrigger';

import {getChatEvents} from '../model/chatEvents';

type EventsQuery = ObservableQuery<ChatList_EventsQuery, ChatList_EventsQueryVariables>;

export const getLoaded = (query: EventsQuery) => query.getCurrentResult().data as ChatList_EventsQuery | undefined;

/**
 * Refetches a conversation. At the bottom, the list is replaced with the newest events, as older ones may have changed
 * or been deleted. While the user reads further up, all loaded pages are kept.
 */
export function useConversationRefresh(query: EventsQuery, isAtBottomRef: RefObject<boolean>) {
  const client = useApolloClient();

  /** Returns false if another refetch is needed. */
  const refetchEvents = useCallback(async () => {
    const {variables} = query;
    const before = getLoaded(query);
    const {first} = variables;
    // Request up to two pages, enough to fill the screen without flickering.
    const count = before && isAtBottomRef.current ? getChatEvents(before).length : 0;
    const {data: response} = await client.query({
      query: ChatList_EventsDocument,
      variables: {...variables, first: Math.max(first, Math.min(count, 2 * first))},
      fetchPolicy: 'no-cache',
    });
    if (!response) throw new Error('The response has no data');
    // An older page may have arrived at the same time.
    await waitForCacheUpdate();
    // The filter has changed meanwhile.
    if (query.variables !== variables) return true;
    // A message was sent or a page loaded meanwhile: merge instead of replacing the list.
    const hasChanged = before !== undefined && getLoaded(query) !== before;
    const replacesList = before !== undefined && isAtBottomRef.current && !hasChanged;
    client.writeQuery({query: ChatList_EventsDocument, variables, data: response, overwrite: replacesList});
    await waitForCacheUpdate();
    return !hasChanged || !isAtBottomRef.current;
  }, [client, query, isAtBottomRef]);

  // Run one at a time, so a late response can't overwrite a newer one.
  const [responseCount, setResponseCount] = useState(0);
  const pendingRefetch = useRef<Promise<void>>(undefined);
  const needsRefetch = useRef(false);
  const hasFailed = useRef(false);
  const refetch = useCallback(() => {
    const runRefetches = async () => {
      await waitForOtherRefetches();
      while (needsRefetch.current) {
        needsRefetch.current = false;
        try {
          if (!(await refetchEvents())) needsRefetch.current = true;
          hasFailed.current = false;
          setResponseCount(count => count + 1);
        } catch {
          hasFailed.current = true; // keep the loaded events
        }
      }
      pendingRefetch.current = undefined;
    };
    needsRefetch.current = true;
    pendingRefetch.current ??= runRefetches();
    return pendingRefetch.current;
  }, [refetchEvents]);

  useEffect(() => registerRefetch(query, refetch), [query, refetch]);
  useEffect(
    () =>
      onRetryTriggered(() => {
        if (hasFailed.current) void refetch();
      }),
    [refetch],
  );
  return {refetch, responseCount};
}
