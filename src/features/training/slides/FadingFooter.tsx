/*
 * Pins its children to the bottom edge over a gradient that takes no touches; the caller's stack
 * props come last and override the defaults.
 */
import {transparentize} from 'color2k';
import {LinearGradient} from 'expo-linear-gradient';
import {StyleSheet} from 'react-native';

import {YStack} from '@/ui';
import type {StackProps} from '@/ui/layout/Stack';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

/** Buttons at the bottom of a screen. The content scrolled below them fades out. */
export function FadingFooter({children, ...props}: StackProps) {
  // The background colour goes from transparent at the top to solid at half the height.
  const {surfaceSecondary} = useColors();
  return (
    <YStack pos="absolute" l={0} right={0} b={0} px="$16" pt="$32" pointerEvents="box-none" {...props}>
      <LinearGradient
        colors={[transparentize(surfaceSecondary, 1), surfaceSecondary]}
        locations={[0, 0.5]}
        pointerEvents="none"
        style={StyleSheet.absoluteFill}
      />
      {children}
    </YStack>
  );
}
