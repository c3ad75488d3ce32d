/*
 * Draws a single character in a small rounded square, with stronger text when active.
 */
import {memo} from 'react';

import {Square, Text} from '@/ui';

interface TrainingSetCharIndicatorProps {
  char: string;
  /**
   * Inactive if omitted.
   */
  active?: boolean;
}

/** An exercise's letter or a drop's number. */
export const TrainingSetCharIndicator = memo(({char, active = false}: TrainingSetCharIndicatorProps) => (
  <Square size="$24" borderRadius="$8" bg={active ? '$surfaceTertiary' : '$surfaceTertiaryPressed'}>
    <Text variant="subtitle2Bold" color={active ? '$textPrimary' : '$textSecondary'} maxFontSizeMultiplier={1.3}>
      {char}
    </Text>
  </Square>
));
// The memo wraps an arrow function without a name, so developer tools need this one.
TrainingSetCharIndicator.displayName = 'TrainingSetCharIndicator';
