import {useTimeout} from '@/core/react/useTimeout';

const SETTLED_AFTER_MS = 120;

/** Browsers don't report the end of a scroll. Call the returned function on every scroll event. */
export function useScrollEnd(onEnd: (offset: number) => void) {
  const timeout = useTimeout();
  return (offset: number) => timeout.run(() => onEnd(offset), SETTLED_AFTER_MS);
}
