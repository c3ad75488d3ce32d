import {useTimeout} from '@/core/react/useTimeout';

const SETTLED_AFTER_MS = 120;

/** A browser reports no end of a scroll. Call what this gives with each offset: `onEnd` gets the last one. */
export function useScrollEnd(onEnd: (offset: number) => void) {
  const later = useTimeout();
  return (offset: number) => later.run(() => onEnd(offset), SETTLED_AFTER_MS);
}
