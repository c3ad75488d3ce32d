/*
 * Draws a page title with an optional control beside it, on a coloured band that itself extends up
 * behind the status bar, so a caller adds no safe-area padding above it.
 */
import type {ReactNode} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {StatusBar} from '@/shared/screen';
import {Text, useTheme, XStack, YStack} from '@/ui';

interface NavigationTopHeaderProps {
  title: string;
  /** At the right end of the title's row. */
  Button?: ReactNode;
}

/** The large title over a tab. */
export function NavigationTopHeader({title, Button}: NavigationTopHeaderProps) {
  const {top} = useSafeAreaInsets();
  // The inset is a plain number, so the padding adds the token's raw `.val`; the string "$16"
  // could not be summed.
  const {size} = useTheme();
  return (
    <>
      <StatusBar style="dark" />
      <YStack bg="$surfaceSecondary" pt={top + size.$16.val} px="$16">
        <XStack mih={56} pt="$8" pb="$16" ai="center" jc="space-between" gap="$8">
          <Text variant="title1" fs={1} accessibilityRole="header">
            {title}
          </Text>
          {Button}
        </XStack>
      </YStack>
    </>
  );
}
