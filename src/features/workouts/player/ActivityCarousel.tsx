import {useFocusEffect} from '@react-navigation/native';
import {type ReactNode, useDeferredValue, useEffect, useMemo, useRef, useState} from 'react';
import {type ScrollView, StyleSheet, useWindowDimensions, View} from 'react-native';
import Animated, {type SharedValue, useAnimatedScrollHandler, useSharedValue} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {IS_WEB} from '@/platform/target';
import {useScrollEnd} from '@/ui/layout/useScrollEnd';

/** What shows of the pages beside the current one. */
const PEEK = 20;

/** Where the pages stand, for what fades with them. */
export interface CarouselPosition {
  offset: SharedValue<number>;
  pageWidth: number;
}

interface ActivityCarouselProps {
  count: number;
  /** Slides into place when it changes. */
  currentIndex: number;
  /** Called when a swipe has ended on another page. */
  setCurrentIndex: (index: number) => void;
  renderActivity: (index: number, position: CarouselPosition) => ReactNode;
}

/** Pages side by side, a little narrower than the window. */
export function ActivityCarousel({count, currentIndex, setCurrentIndex, renderActivity}: ActivityCarouselProps) {
  const {width} = useWindowDimensions();
  const pageWidth = width - 2 * PEEK;
  const scroller = useRef<ScrollView>(null);
  const [contentOffset] = useState({x: currentIndex * pageWidth, y: 0});
  const offset = useSharedValue(contentOffset.x);
  const position = useMemo(() => ({offset, pageWidth}), [offset, pageWidth]);
  // The others are drawn when the current one is there.
  const areAllDrawn = useDeferredValue(true, false);

  const settleLater = useScrollEnd(x => {
    const page = x / pageWidth;
    // Between two pages a finger still holds them.
    if (Math.abs(page - Math.round(page)) < 0.02 && Math.round(page) !== currentIndex)
      setCurrentIndex(Math.round(page));
  });
  const settleAt = useLatestCallback(settleLater);
  const handleScroll = useAnimatedScrollHandler(({contentOffset: {x}, layoutMeasurement}) => {
    // Under another screen a browser takes the width away, and the offset with it.
    if (layoutMeasurement.width === 0) return;
    offset.set(x);
    scheduleOnRN(settleAt, x);
  });

  const shown = useRef({index: currentIndex, pageWidth: 0});
  useEffect(() => {
    const isMove = shown.current.pageWidth === pageWidth;
    shown.current = {index: currentIndex, pageWidth};
    scroller.current?.scrollTo({x: currentIndex * pageWidth, animated: isMove});
  }, [currentIndex, pageWidth]);
  // A screen that comes up over a moving page stops it on its way.
  const stayOnPage = useLatestCallback(() =>
    scroller.current?.scrollTo({x: currentIndex * pageWidth, animated: false}),
  );
  useFocusEffect(stayOnPage);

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
      onLayout={stayOnPage}
      style={IS_WEB && snapping.scroller}
      contentContainerStyle={styles.pages}
    >
      {Array.from({length: count}, (_, index) => (
        // The focus must not reach the pages beside the current one: it would scroll them into view.
        <View
          key={index}
          {...{inert: index !== currentIndex}}
          aria-hidden={index !== currentIndex}
          style={[{width: pageWidth}, IS_WEB && snapping.page]}
        >
          {(areAllDrawn || index === currentIndex) && renderActivity(index, position)}
        </View>
      ))}
    </Animated.ScrollView>
  );
}

// A phone snaps by the interval; a browser knows none.
const snapping: Record<string, object> = {
  scroller: {scrollSnapType: 'x mandatory', overscrollBehaviorX: 'contain'},
  page: {scrollSnapAlign: 'center', scrollSnapStop: 'always'},
};

const styles = StyleSheet.create({pages: {paddingHorizontal: PEEK}});
