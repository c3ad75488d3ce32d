import {useCallback, useRef, useState} from 'react';
import type {NativeScrollEvent, NativeSyntheticEvent} from 'react-native';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useTimeout} from '@/core/react/useTimeout';

/** A busy phone takes its time before it begins to scroll. One that hasn't begun by then has forgotten it. */
const BEGINS_WITHIN_MS = 1500;
/** A move that stands still is over, wherever it has led: the client may have caught the pages on their way. */
const STANDS_STILL_AFTER_MS = 250;

/**
 * Tells swipes from moves that the app itself makes: `onManualScroll` hears only of the former, and of where a move has ended.
 * It goes by the moves, since a browser reports neither the beginning nor the end of a swipe.
 */
export function useOnManualScroll(onManualScroll: (offset: number) => void) {
  const [isMoving, setIsMoving] = useState(false);
  const goal = useRef<number | null>(null);
  const lastOffset = useRef<number | null>(null);
  const limit = useTimeout();

  const endMove = () => {
    limit.cancel();
    goal.current = null;
    setIsMoving(false);
    if (lastOffset.current !== null) onManualScroll(lastOffset.current);
  };
  const endMoveWhenStill = useLatestCallback(endMove);
  return {
    isMoving,
    /** Call it before the app scrolls to an offset. `jump` goes there at once, should the scrolling never begin. */
    startMove: useCallback(
      (offset: number, jump: () => void) => {
        goal.current = offset;
        setIsMoving(true);
        limit.run(() => {
          limit.run(endMoveWhenStill, STANDS_STILL_AFTER_MS);
          jump();
        }, BEGINS_WITHIN_MS);
      },
      [limit, endMoveWhenStill],
    ),
    onScroll: ({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) => {
      const {x} = nativeEvent.contentOffset;
      lastOffset.current = x;
      if (goal.current === null) onManualScroll(x);
      else if (Math.abs(x - goal.current) < 1) endMove();
      else limit.run(endMoveWhenStill, STANDS_STILL_AFTER_MS);
    },
    onScrollBeginDrag: () => {
      if (goal.current !== null) endMove();
    },
  };
}
