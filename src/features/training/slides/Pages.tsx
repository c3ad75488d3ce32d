import {
  memo,
  type ReactNode,
  type Ref,
  useCallback,
  useDeferredValue,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import {ScrollView, StyleSheet, useWindowDimensions, View} from 'react-native';
import {ScrollView as GestureScrollView} from 'react-native-gesture-handler';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {IS_ANDROID} from '@/platform/target';

import {useOnManualScroll} from './useOnManualScroll';
import {usePageKeys} from './usePageKeys';

export interface PagesHandle {
  /** From the last page there is no next one. */
  scrollToPage: (page: number, options?: {animated?: boolean}) => void;
}

interface PagesProps {
  ref?: Ref<PagesHandle>;
  count: number;
  initialPage?: number;
  /** Keep the function from render to render: a new one draws all pages again. */
  renderPage: (page: number) => ReactNode;
  /** Called when the client has swiped to another page. */
  onSwiped?: (page: number) => void;
  /** Receives the offset on each scroll event, whoever scrolls. */
  onOffsetChange?: (offset: number) => void;
  /** These pages stand in a page of others. */
  isNested?: boolean;
  testID?: string;
}

/** Nothing is near it. */
const NOWHERE = -2;

/**
 * Pages side by side, each as wide as the window. There are only the one that shows and its neighbours, which come when there
 * is time for them.
 */
export function Pages({
  ref,
  count,
  initialPage = 0,
  renderPage,
  onSwiped,
  onOffsetChange,
  isNested = false,
  testID,
}: PagesProps) {
  const {width} = useWindowDimensions();
  const scroller = useRef<ScrollView>(null);
  const [page, setPage] = useState(initialPage);
  const {isMoving, startMove, onScroll, onScrollBeginDrag} = useOnManualScroll(offset => {
    const next = Math.min(Math.max(Math.round(offset / width), 0), count - 1);
    if (next === page) return;
    setPage(next);
    onSwiped?.(next);
  });

  // Its neighbours aren't drawn before a move is over: that would hold up the move, and the tick that has caused it.
  const [settledPage, setSettledPage] = useState(page);
  if (!isMoving && settledPage !== page) setSettledPage(page);
  const center = useDeferredValue(settledPage, NOWHERE);

  const scrollToPage = useCallback(
    (next: number, {animated = true} = {}) => {
      if (next >= count) return;
      const scroll = (isAnimated: boolean) => scroller.current?.scrollTo({x: next * width, animated: isAnimated});
      if (animated) startMove(next * width, () => scroll(false));
      setPage(next);
      scroll(animated);
    },
    [count, width, startMove],
  );
  useImperativeHandle(ref, () => ({scrollToPage}), [scrollToPage]);
  usePageKeys({
    scroller,
    isNested,
    move: step => {
      const next = page + step;
      if (next < 0 || next >= count) return false;
      scrollToPage(next);
      onSwiped?.(next);
      return true;
    },
  });

  // A browser takes no first offset, and a window that changes its size takes the pages with it.
  const stayOnPage = useLatestCallback(() => scroller.current?.scrollTo({x: page * width, animated: false}));
  useLayoutEffect(stayOnPage, [width, stayOnPage]);

  // Nested scroll views work together on Android only where the gesture system runs the inner one.
  const Scroller = isNested && IS_ANDROID ? GestureScrollView : ScrollView;
  return (
    <Scroller
      ref={scroller as never}
      testID={testID}
      horizontal
      pagingEnabled
      nestedScrollEnabled
      bounces={false}
      decelerationRate="fast"
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={16}
      contentOffset={{x: initialPage * width, y: 0}}
      onContentSizeChange={stayOnPage}
      onScrollBeginDrag={onScrollBeginDrag}
      onScroll={event => {
        onOffsetChange?.(event.nativeEvent.contentOffset.x);
        onScroll(event);
      }}
    >
      {Array.from({length: count}, (_, index) => {
        // What lies beside the window is out of reach for keyboards and screen readers, and what moves for a second press.
        const isOutOfReach = index !== page || isMoving;
        return (
          <View
            key={index}
            aria-hidden={isOutOfReach}
            {...{inert: isOutOfReach}}
            pointerEvents={isOutOfReach ? 'none' : 'auto'}
            style={[styles.page, {width}]}
          >
            {(index === page || Math.abs(index - center) <= 1) && <Page index={index} renderPage={renderPage} />}
          </View>
        );
      })}
    </Scroller>
  );
}

interface PageProps {
  index: number;
  renderPage: (page: number) => ReactNode;
}

const Page = memo(({index, renderPage}: PageProps) => renderPage(index));
Page.displayName = 'Page';

/** In a browser a quick swipe would pass several pages. */
const stopHere: object = {scrollSnapAlign: 'start', scrollSnapStop: 'always'};
const styles = StyleSheet.create({page: {flex: 1, ...stopHere}});
