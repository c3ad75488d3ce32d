import {useEffect, useRef} from 'react';
import type {NativeScrollEvent, NativeSyntheticEvent, ScrollView, View} from 'react-native';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useTimeout} from '@/core/react/useTimeout';
import {isTyping} from '@/ui/overlays/isTyping';

import {useRunWhenFocused} from '../../timers/useRunWhenFocused';

/** A browser reports no end of a scroll. */
const SETTLED_AFTER_MS = 120;
/** Time for a finger that wants something else. */
const PATIENCE_MS = 350;
/** Between the row and what it would otherwise touch. */
const MARGIN = 12;

interface NextRowOptions {
  /** The page is the one on show. */
  isVisible: boolean;
  /** What the bar will grow by when the row is ticked: it mustn't come up under the finger. */
  spaceForBar: number;
}

/**
 * Scrolls a page to the row that the client needs next, if it isn't in sight: when the page is turned to, and whenever `show`
 * is called. A finger that comes first, to scroll or to open something, keeps the page where it is.
 */
export function useScrollToNextRow({isVisible, spaceForBar}: NextRowOptions) {
  const scroller = useRef<ScrollView>(null);
  const page = useRef<View>(null);
  const row = useRef<View>(null);
  /** What stands below the rows. */
  const bar = useRef<View>(null);
  const scrolled = useRef({y: 0, at: 0});
  const later = useTimeout();
  const whenInFront = useRunWhenFocused();

  const scroll = useLatestCallback(() => {
    if (isTyping()) return;
    page.current?.measureInWindow((_pageX, top) =>
      bar.current?.measureInWindow((_barX, bottom) =>
        row.current?.measureInWindow((_x, y, _width, height) => {
          const below = y + height + MARGIN - bottom;
          const above = y - MARGIN - top;
          const distance = below > 0 ? below + spaceForBar : Math.min(0, above);
          if (distance) scroller.current?.scrollTo({y: scrolled.current.y + distance, animated: true});
        }),
      ),
    );
  });
  function scrollAfter(milliseconds: number) {
    later.run(() => {
      const isMoving = Date.now() - scrolled.current.at < SETTLED_AFTER_MS;
      if (isMoving) scrollAfter(SETTLED_AFTER_MS);
      else scroll();
    }, milliseconds);
  }
  const show = useLatestCallback(() => whenInFront(() => scrollAfter(PATIENCE_MS)));

  useEffect(() => {
    if (isVisible) show();
    else scroller.current?.scrollTo({y: 0, animated: true});
    return later.cancel;
  }, [isVisible, show, later]);

  return {
    show,
    row,
    page,
    bar,
    scroller: {
      ref: scroller,
      onTouchStart: later.cancel,
      onScroll: ({nativeEvent: {contentOffset, layoutMeasurement}}: NativeSyntheticEvent<NativeScrollEvent>) => {
        // Under another screen a browser takes the height away, and the offset with it.
        if (layoutMeasurement.height > 0) scrolled.current = {y: contentOffset.y, at: Date.now()};
      },
    },
  };
}
