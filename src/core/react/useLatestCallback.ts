import {useCallback, useLayoutEffect, useRef} from 'react';

/** The same function on every render, which calls the latest `callback`: memoised rows that are given it stand still. */
export function useLatestCallback<Args extends unknown[]>(callback: ((...args: Args) => void) | undefined) {
  const latest = useRef(callback);
  useLayoutEffect(() => {
    latest.current = callback;
  });
  return useCallback((...args: Args) => latest.current?.(...args), []);
}
