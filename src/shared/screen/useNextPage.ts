import {useRef, useState} from 'react';

import {useIsMounted} from '@/core/react/useIsMounted';
import {useLatestCallback} from '@/core/react/useLatestCallback';

/** The error row moves the end of the list, which makes some lists call `loadMore` again: an endless loop. */
const PAUSE_AFTER_FAILURE_MS = 300;

interface NextPageOptions {
  /** The list is being reloaded from the start, which clears an earlier error. */
  isRestarting: boolean;
}

/** Loads the next page of a list, one request at a time. */
export function useNextPage(load: () => Promise<unknown>, {isRestarting}: NextPageOptions) {
  const isLoading = useRef(false);
  const failedAt = useRef(-Infinity);
  const [hasFailed, setHasFailed] = useState(false);
  if (isRestarting && hasFailed) setHasFailed(false);
  const isMounted = useIsMounted();

  const loadNow = async () => {
    if (isLoading.current) return;
    isLoading.current = true;
    setHasFailed(false);
    try {
      await load();
    } catch {
      failedAt.current = performance.now();
      if (isMounted()) setHasFailed(true);
    } finally {
      isLoading.current = false;
    }
  };
  return {
    hasFailed,
    /** For the list's `onEndReached`. */
    loadMore: useLatestCallback(() => {
      if (performance.now() - failedAt.current > PAUSE_AFTER_FAILURE_MS) void loadNow();
    }),
    /** For a "Try again" button. */
    tryAgain: useLatestCallback(() => void loadNow()),
  };
}
