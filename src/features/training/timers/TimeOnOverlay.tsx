import type {ReactNode} from 'react';

import {Text, useTheme, YStack} from '@/ui';

interface TimeOnOverlayProps {
  title: string;
  time: string;
  children?: ReactNode;
}

/** A running time in large figures, on a dimmed screen. */
export function TimeOnOverlay({title, time, children}: TimeOnOverlayProps) {
  // Many exercises are drawn on white, which the dimming alone doesn't make dark enough for white figures.
  const shadow = {textShadowColor: useTheme().color.surfaceOverlay.val, textShadowRadius: 12};
  return (
    <YStack ai="center" gap="$12">
      <Text variant="headline" color="$textInvertPrimary" style={shadow}>
        {title}
      </Text>
      <Text
        variant="time"
        color="$textInvertPrimary"
        fontVariant={['tabular-nums']}
        style={shadow}
        accessibilityRole="timer"
        // Beside it stand the slide's buttons.
        maxFontSizeMultiplier={1.5}
      >
        {time}
      </Text>
      {children}
    </YStack>
  );
}
