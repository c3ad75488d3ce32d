import {useRef, useState} from 'react';

import {useIsMounted} from '@/core/react/useIsMounted';
import {useLatestCallback} from '@/core/react/useLatestCallback';

/** A row that tells of the failure moves the list's end, and some lists then ask again by themselves, without end. */
const PAUSE_AFTER_FAILURE_MS = 300;

interface NextPageOptions {
  /** The list is about to begin anew: an earlier failure says nothing about it. */
  isRestarting: boolean;
}

/** Asks for what follows a list, one request at a time. After a failure the next call tries again. */
export function useNextPage(load: () => Promise<unknown>, {isRestarting}: NextPageOptions) {
  const isAsked = useRef(false);
  const failedAt = useRef(-Infinity);
  const [hasFailed, setHasFailed] = useState(false);
  if (isRestarting && hasFailed) setHasFailed(false);
  const isOpen = useIsMounted();

  const ask = async () => {
    if (isAsked.current) return;
    isAsked.current = true;
    setHasFailed(false);
    try {
      await load();
    } catch {
      failedAt.current = performance.now();
      if (isOpen()) setHasFailed(true);
    } finally {
      isAsked.current = false;
    }
  };
  return {
    hasFailed,
    /** For the list, as often as it says that its end is near. */
    loadMore: useLatestCallback(() => {
      if (performance.now() - failedAt.current > PAUSE_AFTER_FAILURE_MS) void ask();
    }),
    /** For a press. */
    tryAgain: useLatestCallback(() => void ask()),
  };
}
