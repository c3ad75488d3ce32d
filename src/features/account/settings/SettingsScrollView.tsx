/*
 * Gives the settings screens the same background, padding and gaps.
 */
import type {ReactNode} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {ScrollView} from '@/ui';

export function SettingsScrollView({children}: {children: ReactNode}) {
  // Added to the padding: an inset of 34 gives 58 at the bottom.
  const {bottom} = useSafeAreaInsets();
  return (
    <ScrollView
      f={1}
      bg="$surfaceSecondary"
      contentContainerStyle={{px: '$16', pt: '$16', pb: bottom + 24, gap: '$24'}}
    >
      {children}
    </ScrollView>
  );
}
