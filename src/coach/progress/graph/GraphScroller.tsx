import {useEffect, useImperativeHandle, useLayoutEffect, useRef, useState} from 'react';
import {type NativeTouchEvent, Pressable, ScrollView, View} from 'react-native';

import {useTimeout} from '@/core/react/useTimeout';

import type {GraphScrollerProps} from './GraphScroller.types';

/** A touch that a scroll view takes over is cancelled a moment before its drag begins. */
const DRAG_BEGINS_WITHIN_MS = 100;

type Press = NativeTouchEvent & {offsetX?: number; offsetY?: number};

/** Scrolls sideways on a page that is itself swiped sideways. */
export function GraphScroller({
  ref,
  width,
  startsAt,
  onScroll,
  onTap,
  onStartScroll,
  onEndScroll,
  lockTabs,
  children,
}: GraphScrollerProps) {
  const scroller = useRef<ScrollView>(null);
  const offset = useRef(startsAt);
  const isScrolledByUser = useRef(false);
  const later = useTimeout();
  const [start] = useState({x: startsAt, y: 0});

  useImperativeHandle(ref, () => ({
    scrollTo: x => {
      isScrolledByUser.current = false;
      offset.current = x;
      scroller.current?.scrollTo({x, animated: false});
    },
  }));

  // Browsers ignore `contentOffset`, and send no drag events.
  useLayoutEffect(() => scroller.current?.scrollTo({x: start.x, animated: false}), [start]);
  const noteUser = () => {
    isScrolledByUser.current = true;
  };
  const browserEvents = {onWheel: noteUser};

  const lock = () => {
    later.cancel();
    noteUser();
    lockTabs(true);
  };
  const unlock = () => {
    later.cancel();
    lockTabs(false);
  };
  useEffect(() => () => lockTabs(false), [lockTabs]);

  const begin = () => {
    noteUser();
    onStartScroll?.();
  };
  return (
    <View
      style={{width}}
      onTouchStart={lock}
      onTouchEnd={unlock}
      onTouchCancel={() => later.run(unlock, DRAG_BEGINS_WITHIN_MS)}
    >
      <ScrollView
        ref={scroller}
        testID="graphScroller"
        horizontal
        {...browserEvents}
        nestedScrollEnabled
        showsHorizontalScrollIndicator={false}
        contentOffset={start}
        scrollEventThrottle={1}
        onScrollBeginDrag={() => {
          lock();
          begin();
        }}
        onScrollEndDrag={() => {
          unlock();
          onEndScroll?.();
        }}
        onMomentumScrollBegin={begin}
        onMomentumScrollEnd={onEndScroll}
        onScroll={({nativeEvent}) => {
          offset.current = nativeEvent.contentOffset.x;
          if (isScrolledByUser.current) onScroll(offset.current);
        }}
      >
        <Pressable
          accessible={false}
          onPress={({nativeEvent}) => {
            // `offsetX` and `offsetY` are the browser's.
            const {locationX, locationY, offsetX, offsetY}: Press = nativeEvent;
            const x = offsetX ?? locationX;
            onTap({x, y: offsetY ?? locationY, visibleX: x - offset.current});
          }}
        >
          {/* Or the place of a press would be told from the edge of what lies under the finger. */}
          <View pointerEvents="none">{children}</View>
        </Pressable>
      </ScrollView>
    </View>
  );
}
