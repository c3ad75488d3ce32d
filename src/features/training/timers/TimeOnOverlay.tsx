import type {ReactNode} from 'react';

import {Text, useTheme, YStack} from '@/ui';

interface TimeOnOverlayProps {
  title: string;
  time: string;
  children?: ReactNode;
}

export function TimeOnOverlay({title, time, children}: TimeOnOverlayProps) {
  // Many exercises have a white background, on which white text is hard to read even when it is dimmed.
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
        // Leaves room for the slide's buttons.
        maxFontSizeMultiplier={1.5}
      >
        {time}
      </Text>
      {children}
    </YStack>
  );
}
