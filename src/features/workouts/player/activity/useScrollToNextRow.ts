import {useEffect, useRef} from 'react';
import type {NativeScrollEvent, NativeSyntheticEvent, ScrollView, View} from 'react-native';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useTimeout} from '@/core/react/useTimeout';
import {isTyping} from '@/ui/overlays/isTyping';

import {useRunWhenFocused} from '../../timers/useRunWhenFocused';

/** Browsers don't report the end of a scroll. */
const SCROLL_END_MS = 120;
/** Gives the user time to scroll or tap elsewhere first. */
const SCROLL_DELAY_MS = 350;
/** Space between the row and the edge of the page. */
const MARGIN = 12;

interface NextRowOptions {
  /** Whether this is the current page. */
  isVisible: boolean;
  /** Height that the rest timer will add, so that it doesn't appear under the user's finger. */
  spaceForBar: number;
}

/**
 * Scrolls to the next row if it isn't visible: when the page becomes current, and on `show`. Touching the page cancels
 * it.
 */
export function useScrollToNextRow({isVisible, spaceForBar}: NextRowOptions) {
  const scroller = useRef<ScrollView>(null);
  const page = useRef<View>(null);
  const row = useRef<View>(null);
  /** The bar below the rows. */
  const bar = useRef<View>(null);
  const lastScroll = useRef({y: 0, at: 0});
  const timeout = useTimeout();
  const runWhenFocused = useRunWhenFocused();

  const scroll = useLatestCallback(() => {
    if (isTyping()) return;
    page.current?.measureInWindow((_pageX, top) =>
      bar.current?.measureInWindow((_barX, bottom) =>
        row.current?.measureInWindow((_x, y, _width, height) => {
          const below = y + height + MARGIN - bottom;
          const above = y - MARGIN - top;
          const distance = below > 0 ? below + spaceForBar : Math.min(0, above);
          if (distance) scroller.current?.scrollTo({y: lastScroll.current.y + distance, animated: true});
        }),
      ),
    );
  });
  function scrollAfter(milliseconds: number) {
    timeout.run(() => {
      const isMoving = Date.now() - lastScroll.current.at < SCROLL_END_MS;
      if (isMoving) scrollAfter(SCROLL_END_MS);
      else scroll();
    }, milliseconds);
  }
  const show = useLatestCallback(() => runWhenFocused(() => scrollAfter(SCROLL_DELAY_MS)));

  useEffect(() => {
    if (isVisible) show();
    else scroller.current?.scrollTo({y: 0, animated: true});
    return timeout.cancel;
  }, [isVisible, show, timeout]);

  return {
    show,
    row,
    page,
    bar,
    scroller: {
      ref: scroller,
      onTouchStart: timeout.cancel,
      onScroll: ({nativeEvent: {contentOffset, layoutMeasurement}}: NativeSyntheticEvent<NativeScrollEvent>) => {
        // Browsers report height and offset 0 while another screen covers this one.
        if (layoutMeasurement.height > 0) lastScroll.current = {y: contentOffset.y, at: Date.now()};
      },
    },
  };
}
