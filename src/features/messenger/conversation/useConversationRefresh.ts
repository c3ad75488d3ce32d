import type {ObservableQuery} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';
import {type RefObject, useCallback, useEffect, useRef, useState} from 'react';

import {
  ChatList_EventsDocument,
  type ChatList_EventsQuery,
  type ChatList_EventsQueryVariables,
} from '@/api/operations/messenger/ChatList.generated';
import {reloadWith} from '@/core/graphql/refetchActive';
import {waitForCacheUpdate, waitForOtherRefetches} from '@/core/graphql/waitForCacheUpdate';
import {onRetryTriggered} from '@/core/retryTrigger';

import {getChatEvents} from '../model/chatEvents';

type EventsQuery = ObservableQuery<ChatList_EventsQuery, ChatList_EventsQueryVariables>;

export const getLoaded = (query: EventsQuery) => query.getCurrentResult().data as ChatList_EventsQuery | undefined;

/**
 * Brings what is new in a conversation. At its newest end it begins anew with that, since others may have changed or deleted
 * what is older; who reads further up keeps what is loaded.
 */
export function useConversationRefresh(query: EventsQuery, readsNewest: RefObject<boolean>) {
  const client = useApolloClient();

  /** False when it must be asked for once more. */
  const renew = useCallback(async () => {
    const {variables} = query;
    const before = getLoaded(query);
    const {first} = variables;
    // Short entries need two pages to fill a screen, which must not flicker.
    const count = before && readsNewest.current ? getChatEvents(before).length : 0;
    const {data: answer} = await client.query({
      query: ChatList_EventsDocument,
      variables: {...variables, first: Math.max(first, Math.min(count, 2 * first))},
      fetchPolicy: 'no-cache',
    });
    if (!answer) throw new Error('No answer');
    // An older page may have come with it.
    await waitForCacheUpdate();
    // The filter has changed.
    if (query.variables !== variables) return true;
    // Something was sent meanwhile, or a page has come: the answer is laid over it.
    const isOutdated = before !== undefined && getLoaded(query) !== before;
    const restartsList = before !== undefined && readsNewest.current && !isOutdated;
    client.writeQuery({query: ChatList_EventsDocument, variables, data: answer, overwrite: restartsList});
    await waitForCacheUpdate();
    return !isOutdated || !readsNewest.current;
  }, [client, query, readsNewest]);

  // One after another: the answer of an earlier request would take away what a later one has brought.
  const [answerCount, setAnswerCount] = useState(0);
  const asking = useRef<Promise<void>>(undefined);
  const isWanted = useRef(false);
  const hasFailed = useRef(false);
  const refetch = useCallback(() => {
    const ask = async () => {
      await waitForOtherRefetches();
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
      asking.current = undefined;
    };
    isWanted.current = true;
    asking.current ??= ask();
    return asking.current;
  }, [renew]);

  useEffect(() => reloadWith(query, refetch), [query, refetch]);
  useEffect(
    () =>
      onRetryTriggered(() => {
        if (hasFailed.current) void refetch();
      }),
    [refetch],
  );
  return {refetch, answerCount};
}
