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
  /** Does nothing beyond the last page. */
  scrollToPage: (page: number, options?: {animated?: boolean}) => void;
}

interface PagesProps {
  ref?: Ref<PagesHandle>;
  count: number;
  initialPage?: number;
  /** Keep it stable between renders: a new function re-renders all pages. */
  renderPage: (page: number) => ReactNode;
  /** Called when the client has swiped to another page. */
  onSwiped?: (page: number) => void;
  /** Called on each scroll event, whether the user or the app scrolls. */
  onOffsetChange?: (offset: number) => void;
  /** Whether these pages are inside another `Pages`. */
  isNested?: boolean;
  testID?: string;
}

/** Not adjacent to any page. */
const NO_PAGE = -2;

/**
 * Pages side by side, each as wide as the window. Renders only the current page and, with low priority, its neighbours.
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
  const {isScrolling, startScroll, onScroll, onScrollBeginDrag} = useOnManualScroll(offset => {
    const next = Math.min(Math.max(Math.round(offset / width), 0), count - 1);
    if (next === page) return;
    setPage(next);
    onSwiped?.(next);
  });

  // Render the neighbours only after scrolling: they would delay the animation, and the check mark that triggered it.
  const [settledPage, setSettledPage] = useState(page);
  if (!isScrolling && settledPage !== page) setSettledPage(page);
  const center = useDeferredValue(settledPage, NO_PAGE);

  const scrollToPage = useCallback(
    (next: number, {animated = true} = {}) => {
      if (next >= count) return;
      const scroll = (isAnimated: boolean) => scroller.current?.scrollTo({x: next * width, animated: isAnimated});
      if (animated) startScroll(next * width, () => scroll(false));
      setPage(next);
      scroll(animated);
    },
    [count, width, startScroll],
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

  // Browsers ignore `contentOffset`, and resizing the window moves the pages.
  const stayOnPage = useLatestCallback(() => scroller.current?.scrollTo({x: page * width, animated: false}));
  useLayoutEffect(stayOnPage, [width, stayOnPage]);

  // On Android, nested scrolling only works if the gesture handler controls the inner scroll view.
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
        // Hides off-screen pages from keyboards and screen readers, and ignores a second tap while scrolling.
        const isInert = index !== page || isScrolling;
        return (
          <View
            key={index}
            aria-hidden={isInert}
            {...{inert: isInert}}
            pointerEvents={isInert ? 'none' : 'auto'}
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

/** In browsers, a fast swipe would skip pages. */
const snapToEachPage: object = {scrollSnapAlign: 'start', scrollSnapStop: 'always'};
const styles = StyleSheet.create({page: {flex: 1, ...snapToEachPage}});
