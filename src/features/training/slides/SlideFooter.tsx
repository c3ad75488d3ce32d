/*
 * Pins its children to the bottom edge of a slide, above the safe area and the screen's own bottom
 * padding, without blocking touches beside them.
 */
import type {ReactNode} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {YStack} from '@/ui';
import {useScreenBottomPadding} from '@/ui/inputs/useScreenBottomPadding';

export function SlideFooter({children}: {children: ReactNode}) {
  const {bottom} = useSafeAreaInsets();
  const {paddingBottom} = useScreenBottomPadding();
  return (
    <YStack pos="absolute" l={0} right={0} b={bottom + paddingBottom} pointerEvents="box-none">
      {children}
    </YStack>
  );
}
