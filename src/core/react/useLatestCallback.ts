import {useCallback, useLayoutEffect, useRef} from 'react';

/** Returns a stable function that calls the latest `callback`, so memoised children don't re-render. */
export function useLatestCallback<Args extends unknown[]>(callback: ((...args: Args) => void) | undefined) {
  const latest = useRef(callback);
  useLayoutEffect(() => {
    latest.current = callback;
  });
  return useCallback((...args: Args) => latest.current?.(...args), []);
}
