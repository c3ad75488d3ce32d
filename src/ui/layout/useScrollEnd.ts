import {useEffect, useRef} from 'react';

const SETTLED_AFTER_MS = 120;

/** A browser reports no end of a scroll. Call what this gives with each offset: `onEnd` gets the last one. */
export function useScrollEnd(onEnd: (offset: number) => void) {
  const wait = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(wait.current), []);
  return (offset: number) => {
    clearTimeout(wait.current);
    wait.current = setTimeout(onEnd, SETTLED_AFTER_MS, offset);
  };
}
