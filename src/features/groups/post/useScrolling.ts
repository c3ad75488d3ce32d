import {useRef} from 'react';
import type {NativeScrollEvent, NativeSyntheticEvent, ScrollView, View} from 'react-native';

import {useIsMounted} from '@/core/react/useIsMounted';
import {useLatestCallback} from '@/core/react/useLatestCallback';

/** Wait until the input is focused. */
const REPLY_SCROLL_DELAY_MS = 100;
/**
 * Distance from the top of the list to the end of the comment being replied to. Keeps it visible above the keyboard.
 */
const SPACE_ABOVE = 240;

interface Bounds {
  top: number;
  end: number;
}

export function useScrolling() {
  const isMounted = useIsMounted();
  const scroller = useRef<ScrollView>(null);
  const offset = useRef(0);
  const rows = useRef(new Map<string, View>());

  /** Passes the positions of a comment and the list in the window to `use`. */
  const measure = (commentId: string, use: (row: Bounds, list: Bounds) => void) => {
    if (!isMounted()) return;
    const list = scroller.current as unknown as View | null;
    list?.measureInWindow((_x, listTop, _width, listHeight) =>
      rows.current
        .get(commentId)
        ?.measureInWindow((_left, top, _rowWidth, height) =>
          use({top, end: top + height}, {top: listTop, end: listTop + listHeight}),
        ),
    );
  };
  const scrollToEdge = (edge: number, list: Bounds) =>
    scroller.current?.scrollTo({y: Math.max(0, offset.current + edge - list.top - SPACE_ABOVE)});

  return {
    scroller,
    scrollerProps: {
      scrollEventThrottle: 16,
      onScroll: ({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) => {
        offset.current = nativeEvent.contentOffset.y;
      },
    },
    /** Returns a ref callback for a comment's row. */
    getRowRef: (commentId: string) => (row: View | null) => {
      if (row) rows.current.set(commentId, row);
      else rows.current.delete(commentId);
    },
    scrollToEnd: useLatestCallback(() => {
      if (isMounted()) scroller.current?.scrollToEnd();
    }),
    scrollToReplyTarget: useLatestCallback((commentId: string, isLast: boolean) => {
      setTimeout(
        () => measure(commentId, (row, list) => scrollToEdge(isLast ? row.top : row.end, list)),
        REPLY_SCROLL_DELAY_MS,
      );
    }),
    /** Does nothing if the comment is visible. */
    scrollToComment: useLatestCallback((commentId: string) =>
      measure(commentId, (row, list) => {
        if (row.end > list.end) scrollToEdge(row.top, list);
      }),
    ),
  };
}
