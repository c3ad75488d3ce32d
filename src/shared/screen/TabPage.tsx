/*
 * Wraps a tab's content in a scroll view and records its position and when it was last used.
 * Touches, scrolling, focus and a return to the foreground write to one ref, which the context
 * hands to descendants, so recording doesn't re-render them.
 */
import {useFocusEffect, useScrollToTop} from '@react-navigation/native';
import {type ComponentProps, useCallback, useRef} from 'react';
import type {ScrollView as NativeScrollView} from 'react-native';

import {useAppStateEffect} from '@/core/useAppStateEffect';
import {ScrollView} from '@/ui';

import {PageActivityContext} from './ShowWhenIdle';

/** The scroll view of a tab. Tapping the active tab scrolls it to the top. */
export function TabPage(props: ComponentProps<typeof ScrollView>) {
  const page = useRef<NativeScrollView>(null);
  useScrollToTop(page);
  const activity = useRef({offset: 0, lastActiveAt: -Infinity});
  const recordActivity = useCallback(() => {
    activity.current.lastActiveAt = performance.now();
  }, []);
  useFocusEffect(recordActivity);
  useAppStateEffect({onForeground: recordActivity});
  return (
    <PageActivityContext value={activity}>
      <ScrollView
        ref={page}
        f={1}
        showsVerticalScrollIndicator={false}
        onTouchStart={recordActivity}
        onTouchEnd={recordActivity}
        scrollEventThrottle={16}
        onScroll={({nativeEvent}) => {
          // An `onScroll` or touch handler in `props` would replace the one here, because `props`
          // are spread last.
          activity.current.offset = nativeEvent.contentOffset.y;
          recordActivity();
        }}
        {...props}
      />
    </PageActivityContext>
  );
}
