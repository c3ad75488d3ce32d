import {type ReactNode, type Ref, useEffect, useImperativeHandle, useLayoutEffect, useRef, useState} from 'react';
import {type NativeTouchEvent, Pressable, ScrollView, View} from 'react-native';

import {useTimeout} from '@/core/react/useTimeout';

export interface GraphScrollerHandle {
  /** Doesn't animate and doesn't call `onScroll`. */
  scrollTo: (offset: number) => void;
}

export interface GraphTap {
  /** Relative to the content. */
  x: number;
  y: number;
  /** Relative to the visible part. */
  visibleX: number;
}

interface GraphScrollerProps {
  ref: Ref<GraphScrollerHandle>;
  width: number;
  initialOffset: number;
  /** Called continuously while the user scrolls. */
  onScroll: (offset: number) => void;
  onTap: (tap: GraphTap) => void;
  onStartScroll?: () => void;
  /** Scrolling has stopped. */
  onEndScroll?: () => void;
  /** Prevents the surrounding tabs from being swiped at the same time. */
  lockTabs: (isLocked: boolean) => void;
  children: ReactNode;
}

/** When a scroll view takes over a touch, the touch is cancelled shortly before the drag begins. */
const DRAG_START_DELAY_MS = 100;

type Press = NativeTouchEvent & {offsetX?: number; offsetY?: number};

/** Scrolls horizontally inside tabs that are also swiped horizontally. */
export function GraphScroller({
  ref,
  width,
  initialOffset,
  onScroll,
  onTap,
  onStartScroll,
  onEndScroll,
  lockTabs,
  children,
}: GraphScrollerProps) {
  const scroller = useRef<ScrollView>(null);
  const offset = useRef(initialOffset);
  const isScrolledByUser = useRef(false);
  const unlockTimeout = useTimeout();
  const [start] = useState({x: initialOffset, y: 0});

  useImperativeHandle(ref, () => ({
    scrollTo: x => {
      isScrolledByUser.current = false;
      offset.current = x;
      scroller.current?.scrollTo({x, animated: false});
    },
  }));

  // Browsers ignore `contentOffset`, and send no drag events.
  useLayoutEffect(() => scroller.current?.scrollTo({x: start.x, animated: false}), [start]);
  const markScrolledByUser = () => {
    isScrolledByUser.current = true;
  };
  const browserEvents = {onWheel: markScrolledByUser};

  const lock = () => {
    unlockTimeout.cancel();
    markScrolledByUser();
    lockTabs(true);
  };
  const unlock = () => {
    unlockTimeout.cancel();
    lockTabs(false);
  };
  useEffect(() => () => lockTabs(false), [lockTabs]);

  const startScroll = () => {
    markScrolledByUser();
    onStartScroll?.();
  };
  return (
    <View
      style={{width}}
      onTouchStart={lock}
      onTouchEnd={unlock}
      onTouchCancel={() => unlockTimeout.run(unlock, DRAG_START_DELAY_MS)}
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
          startScroll();
        }}
        onScrollEndDrag={() => {
          unlock();
          onEndScroll?.();
        }}
        onMomentumScrollBegin={startScroll}
        onMomentumScrollEnd={onEndScroll}
        onScroll={({nativeEvent}) => {
          offset.current = nativeEvent.contentOffset.x;
          if (isScrolledByUser.current) onScroll(offset.current);
        }}
      >
        <Pressable
          accessible={false}
          onPress={({nativeEvent}) => {
            // Browsers report `offsetX` and `offsetY` instead.
            const {locationX, locationY, offsetX, offsetY}: Press = nativeEvent;
            const x = offsetX ?? locationX;
            onTap({x, y: offsetY ?? locationY, visibleX: x - offset.current});
          }}
        >
          {/* Otherwise the position of a tap would be relative to the child under the finger. */}
          <View pointerEvents="none">{children}</View>
        </Pressable>
      </ScrollView>
    </View>
  );
}
