import type {TypedDocumentNode} from '@apollo/client';
import {useQuery} from '@apollo/client/react';
import {useEffect, useRef} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {notifications} from '@/platform/notifications';

import {useRefreshOnReturn} from './useRefreshOnReturn';

const STALE_AFTER_MS = 30_000;
const TOO_OFTEN_MS = 50;

interface Options {
  /** Asks nothing, now or later. */
  skip?: boolean;
}

/**
 * For the small query of a view that is always there: it asks again when the screen comes to the front or the app to the
 * foreground, unless it has done so a moment ago, and at once when a notification arrives.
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
    if (Date.now() - fetchedAt.current < TOO_OFTEN_MS) {
      console.error('Refetching too often, skipping');
      return;
    }
    fetchedAt.current = Date.now();
    void query.refetch().catch(() => undefined); // what was known stays
  });
  useRefreshOnReturn(() => {
    if (Date.now() - fetchedAt.current > STALE_AFTER_MS) refetch();
  });
  useEffect(() => notifications.onReceived(refetch), [refetch]);
  return query;
}
