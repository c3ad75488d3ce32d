import {useFocusEffect, useScrollToTop} from '@react-navigation/native';
import {type ComponentProps, useCallback, useRef} from 'react';
import type {ScrollView as NativeScrollView} from 'react-native';

import {useAppStateEffect} from '@/core/useAppStateEffect';
import {ScrollView} from '@/ui';

import {PageUseContext} from './ShowWhenIdle';

/** What scrolls on a tab: a second press on the tab leads back to the top. */
export function TabPage(props: ComponentProps<typeof ScrollView>) {
  const page = useRef<NativeScrollView>(null);
  useScrollToTop(page);
  const use = useRef({offset: 0, usedAt: -Infinity});
  const noteUse = useCallback(() => {
    use.current.usedAt = performance.now();
  }, []);
  useFocusEffect(noteUse);
  useAppStateEffect({onForeground: noteUse});
  return (
    <PageUseContext value={use}>
      <ScrollView
        ref={page}
        f={1}
        showsVerticalScrollIndicator={false}
        onTouchStart={noteUse}
        onTouchEnd={noteUse}
        scrollEventThrottle={16}
        onScroll={({nativeEvent}) => {
          use.current.offset = nativeEvent.contentOffset.y;
          noteUse();
        }}
        {...props}
      />
    </PageUseContext>
  );
}
