import {useEffect, useImperativeHandle, useRef, useState} from 'react';
import {Pressable, ScrollView, View} from 'react-native';

import {useLater} from '@/core/react/useLater';

import type {GraphScrollerProps} from './GraphScroller.types';

/** A touch that a scroll view takes over is cancelled a moment before its drag begins. */
const DRAG_BEGINS_WITHIN_MS = 100;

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
  const later = useLater();
  const [start] = useState({x: startsAt, y: 0});

  useImperativeHandle(ref, () => ({
    scrollTo: x => {
      isScrolledByUser.current = false;
      offset.current = x;
      scroller.current?.scrollTo({x, animated: false});
    },
  }));

  const lock = () => {
    later.cancel();
    lockTabs(true);
  };
  const unlock = () => {
    later.cancel();
    lockTabs(false);
  };
  useEffect(() => () => lockTabs(false), [lockTabs]);

  const begin = () => {
    isScrolledByUser.current = true;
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
          onPress={({nativeEvent: {locationX, locationY}}) =>
            onTap({x: locationX, y: locationY, visibleX: locationX - offset.current})
          }
        >
          {/* Or the place of a press would be told from the edge of what lies under the finger. */}
          <View pointerEvents="none">{children}</View>
        </Pressable>
      </ScrollView>
    </View>
  );
}
