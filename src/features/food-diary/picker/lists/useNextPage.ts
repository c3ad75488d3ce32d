import {useRef} from 'react';

/**
 * Asks for what follows the shown list once. A page that arrives is drawn a moment after its request has ended; asked for
 * again in between, it would never show. After a failure the next call tries again.
 */
export function useNextPage(shown: unknown, load: () => Promise<unknown>) {
  const askedBehind = useRef<unknown>(undefined);
  return () => {
    if (askedBehind.current === shown) return;
    askedBehind.current = shown;
    load().catch(() => {
      askedBehind.current = undefined;
    });
  };
}
