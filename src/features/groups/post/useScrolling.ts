import {useRef} from 'react';
import type {NativeScrollEvent, NativeSyntheticEvent, ScrollView, View} from 'react-native';

import {useIsMounted} from '@/core/react/useIsMounted';
import {useLatestCallback} from '@/core/react/useLatestCallback';

/** By then the field has the focus. */
const ANSWER_SCROLLS_IN_MS = 100;
/** How far below the list's top the end of an answered comment stands: above the keyboard, with room for what it says. */
const SPACE_ABOVE = 240;

interface Place {
  top: number;
  end: number;
}

/** Brings comments into sight: the latest, or the one that is being answered. */
export function useScrolling() {
  const isOpen = useIsMounted();
  const scroller = useRef<ScrollView>(null);
  const offset = useRef(0);
  const rows = useRef(new Map<string, View>());

  /** Gives where a comment's row and the list stand in the window. */
  const measure = (commentId: string, use: (row: Place, list: Place) => void) => {
    if (!isOpen()) return;
    const list = scroller.current as unknown as View | null;
    list?.measureInWindow((_x, listTop, _width, listHeight) =>
      rows.current
        .get(commentId)
        ?.measureInWindow((_left, top, _rowWidth, height) =>
          use({top, end: top + height}, {top: listTop, end: listTop + listHeight}),
        ),
    );
  };
  const bringTo = (edge: number, list: Place) =>
    scroller.current?.scrollTo({y: Math.max(0, offset.current + edge - list.top - SPACE_ABOVE)});

  return {
    scroller,
    scrollerProps: {
      scrollEventThrottle: 16,
      onScroll: ({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) => {
        offset.current = nativeEvent.contentOffset.y;
      },
    },
    /** The ref of a comment's row. */
    keepRow: (commentId: string) => (row: View | null) => {
      if (row) rows.current.set(commentId, row);
      else rows.current.delete(commentId);
    },
    scrollToEnd: useLatestCallback(() => {
      if (isOpen()) scroller.current?.scrollToEnd();
    }),
    scrollToAnswered: useLatestCallback((commentId: string, isLast: boolean) => {
      setTimeout(
        () => measure(commentId, (row, list) => bringTo(isLast ? row.top : row.end, list)),
        ANSWER_SCROLLS_IN_MS,
      );
    }),
    /** Does nothing for a comment that is in sight. */
    scrollToComment: useLatestCallback((commentId: string) =>
      measure(commentId, (row, list) => {
        if (row.end > list.end) bringTo(row.top, list);
      }),
    ),
  };
}
