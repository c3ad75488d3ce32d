import type {TypedDocumentNode} from '@apollo/client';
import {useQuery} from '@apollo/client/react';
import {useEffect, useRef} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {notifications} from '@/platform/notifications';

import {useRefreshOnReturn} from './useRefreshOnReturn';

const STALE_AFTER_MS = 30_000;
const MIN_INTERVAL_MS = 50;

interface Options {
  skip?: boolean;
}

/**
 * For small queries of views that are always visible. Refetches when the user returns to the screen or the app, if the data is older
 * than 30 seconds, and whenever a notification arrives.
 */
export function useAutoRefetchQuery<Data>(
  document: TypedDocumentNode<Data, Record<string, never>>,
  {skip = false}: Options = {},
) {
  const query = useQuery(document, {skip});
  const fetchedAt = useRef(0);
  useEffect(() => {
    fetchedAt.current = Date.now();
  }, []);

  const refetch = useLatestCallback(() => {
    if (skip) return;
    if (Date.now() - fetchedAt.current < MIN_INTERVAL_MS) {
      console.error('Refetching too often, skipping');
      return;
    }
    fetchedAt.current = Date.now();
    void query.refetch().catch(() => undefined); // keep the loaded data
  });
  useRefreshOnReturn(() => {
    if (Date.now() - fetchedAt.current > STALE_AFTER_MS) refetch();
  });
  useEffect(() => notifications.onReceived(refetch), [refetch]);
  return query;
}
