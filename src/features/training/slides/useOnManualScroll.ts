import {useCallback, useRef, useState} from 'react';
import type {NativeScrollEvent, NativeSyntheticEvent} from 'react-native';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useTimeout} from '@/core/react/useTimeout';

/** A busy phone starts to scroll late. After this time, it has dropped the command. */
const START_TIMEOUT_MS = 1500;
/** After this time without movement, scrolling has ended, even if the user stopped it between two pages. */
const IDLE_TIMEOUT_MS = 250;

/**
 * Distinguishes swipes from scrolling by the app. `onManualScroll` is called during swipes, and once when the app's
 * scrolling has ended. It only relies on scroll events, because browsers don't report the start and end of a swipe.
 */
export function useOnManualScroll(onManualScroll: (offset: number) => void) {
  const [isScrolling, setIsScrolling] = useState(false);
  const targetOffset = useRef<number | null>(null);
  const lastOffset = useRef<number | null>(null);
  const timeout = useTimeout();

  const endScroll = () => {
    timeout.cancel();
    targetOffset.current = null;
    setIsScrolling(false);
    if (lastOffset.current !== null) onManualScroll(lastOffset.current);
  };
  const endIdleScroll = useLatestCallback(endScroll);
  return {
    isScrolling,
    /** Call it before the app scrolls to an offset. `jump` is called if the scrolling never starts. */
    startScroll: useCallback(
      (offset: number, jump: () => void) => {
        targetOffset.current = offset;
        setIsScrolling(true);
        timeout.run(() => {
          timeout.run(endIdleScroll, IDLE_TIMEOUT_MS);
          jump();
        }, START_TIMEOUT_MS);
      },
      [timeout, endIdleScroll],
    ),
    onScroll: ({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) => {
      const {x} = nativeEvent.contentOffset;
      lastOffset.current = x;
      if (targetOffset.current === null) onManualScroll(x);
      else if (Math.abs(x - targetOffset.current) < 1) endScroll();
      else timeout.run(endIdleScroll, IDLE_TIMEOUT_MS);
    },
    onScrollBeginDrag: () => {
      if (targetOffset.current !== null) endScroll();
    },
  };
}
