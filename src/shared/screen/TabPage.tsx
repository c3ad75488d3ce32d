import {useScrollToTop} from '@react-navigation/native';
import {type ComponentProps, useRef} from 'react';
import type {ScrollView as NativeScrollView} from 'react-native';

import {ScrollView} from '@/ui';

/** What scrolls on a tab: a second press on the tab leads back to the top. */
export function TabPage(props: ComponentProps<typeof ScrollView>) {
  const page = useRef<NativeScrollView>(null);
  useScrollToTop(page);
  return <ScrollView ref={page} f={1} showsVerticalScrollIndicator={false} {...props} />;
}
