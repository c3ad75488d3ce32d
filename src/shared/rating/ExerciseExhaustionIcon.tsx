/*
 * Draws a single-path icon filled with the current colour, so the `color` prop tints it; passed
 * props come last and can replace the view box.
 */
import type {ComponentProps} from 'react';
import {Path} from 'react-native-svg';

import {LegacyIcon} from '@/ui/legacy';

export function ExerciseExhaustionIcon(props: ComponentProps<typeof LegacyIcon>) {
  return (
    <LegacyIcon viewBox="0 0 33 40" fill="none" {...props}>
      <Path
        d="M17 1C21 3 24 9 23 14C24 13 25 12 25.5 10C30 13 32 18 32 23C32 33 25 39.5 16.5 39.5S1 33 1 23.5C1 13 13 11 17 1Z"
        fill="currentColor"
      />
    </LegacyIcon>
  );
}
