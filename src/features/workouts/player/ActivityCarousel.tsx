/*
 * Shows activities as horizontal pages that snap into place, with a strip of each neighbour
 * visible. Control runs both ways: a swipe that comes to rest on another page calls
 * `setCurrentIndex`, and a changed `currentIndex` scrolls to its page. After a swipe, that scroll
 * targets the offset already reached, so nothing jumps. Meanwhile, the shared `offset` follows
 * each scroll event, for animations inside the pages.
 */
import {useFocusEffect} from '@react-navigation/native';
import {type ReactNode, useDeferredValue, useEffect, useMemo, useRef, useState} from 'react';
import {type ScrollView, StyleSheet, useWindowDimensions, View} from 'react-native';
import Animated, {type SharedValue, useAnimatedScrollHandler, useSharedValue} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {IS_WEB} from '@/platform/target';
import {useScrollEnd} from '@/ui/layout/useScrollEnd';

/** Visible width of the neighbouring pages. */
const PEEK = 20;

/** For animations that follow the scroll position. */
export interface CarouselPosition {
  /**
   * In pixels. Divided by `pageWidth`, it gives the page, with fractions between two pages.
   */
  offset: SharedValue<number>;
  pageWidth: number;
}

interface ActivityCarouselProps {
  count: number;
  /** Scrolls to this page when it changes. */
  currentIndex: number;
  /** Called when a swipe ends on another page. */
  setCurrentIndex: (index: number) => void;
  renderActivity: (index: number, position: CarouselPosition) => ReactNode;
}

export function ActivityCarousel({count, currentIndex, setCurrentIndex, renderActivity}: ActivityCarouselProps) {
  const {width} = useWindowDimensions();
  // A window of 390 leaves 390 - 2 × 20 = 350 for a page.
  const pageWidth = width - 2 * PEEK;
  const scroller = useRef<ScrollView>(null);
  // Only the starting position, so it is kept in state: a new object on later renders could
  // compete with `scrollTo`.
  const [contentOffset] = useState({x: currentIndex * pageWidth, y: 0});
  const offset = useSharedValue(contentOffset.x);
  const position = useMemo(() => ({offset, pageWidth}), [offset, pageWidth]);
  // Render the current page first.
  const areAllRendered = useDeferredValue(true, false);

  const handleScrollEnd = useScrollEnd(x => {
    // With pages of 350, x = 700 is page 2. The tolerance of 0.02 pages, here 7 pixels, absorbs
    // rounding, while x = 525 gives 1.5 and is ignored.
    const page = x / pageWidth;
    // Between two pages, the user is still dragging.
    if (Math.abs(page - Math.round(page)) < 0.02 && Math.round(page) !== currentIndex)
      setCurrentIndex(Math.round(page));
  });
  const handleScrollEndOnJS = useLatestCallback(handleScrollEnd);
  const handleScroll = useAnimatedScrollHandler(({contentOffset: {x}, layoutMeasurement}) => {
    // Browsers report width and offset 0 while another screen covers this one.
    if (layoutMeasurement.width === 0) return;
    offset.set(x);
    // The scroll handler runs on the UI thread, but React state can be changed only on the JS
    // thread.
    scheduleOnRN(handleScrollEndOnJS, x);
  });

  // Width 0 matches no real page, so the first run of the effect jumps without animation.
  const displayed = useRef({index: currentIndex, pageWidth: 0});
  useEffect(() => {
    // Animates only from page to page. After a rotation, the same index lies at another offset,
    // and the carousel should be there at once.
    const shouldAnimate = displayed.current.pageWidth === pageWidth;
    displayed.current = {index: currentIndex, pageWidth};
    scroller.current?.scrollTo({x: currentIndex * pageWidth, animated: shouldAnimate});
  }, [currentIndex, pageWidth]);
  // Opening another screen interrupts the scroll animation.
  const scrollToCurrentPage = useLatestCallback(() =>
    scroller.current?.scrollTo({x: currentIndex * pageWidth, animated: false}),
  );
  useFocusEffect(scrollToCurrentPage);

  return (
    <Animated.ScrollView
      ref={scroller as never}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      decelerationRate="fast"
      disableIntervalMomentum
      snapToInterval={pageWidth}
      scrollEventThrottle={16}
      contentOffset={contentOffset}
      onScroll={handleScroll}
      onLayout={scrollToCurrentPage}
      style={IS_WEB && snapping.scroller}
      contentContainerStyle={styles.pages}
    >
      {Array.from({length: count}, (_, index) => (
        // Focusing a neighbouring page would scroll it into view.
        <View
          key={index}
          {...{inert: index !== currentIndex}}
          aria-hidden={index !== currentIndex}
          style={[{width: pageWidth}, IS_WEB && snapping.page]}
        >
          {(areAllRendered || index === currentIndex) && renderActivity(index, position)}
        </View>
      ))}
    </Animated.ScrollView>
  );
}

// `snapToInterval` works only on phones.
const snapping: Record<string, object> = {
  scroller: {scrollSnapType: 'x mandatory', overscrollBehaviorX: 'contain'},
  page: {scrollSnapAlign: 'center', scrollSnapStop: 'always'},
};

/**
 * Lets the first and last page stop in the middle too: page n starts at 20 + n × `pageWidth`, so
 * at offset n × `pageWidth`, 20 pixels remain on either side.
 */
const styles = StyleSheet.create({pages: {paddingHorizontal: PEEK}});
