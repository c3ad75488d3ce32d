/*
 * Draws a stopwatch whose open dial ends in an arrow at the lower left.
 */
import {createIcon, outlined} from './createIcon';

export const ResetTimerIcon = createIcon(
  24,
  outlined(
    'M10.16 2.8h3.68m-1.84 11.04v-3.68m-7.36 2.76a7.36 7.36 0 0 1 7.36-6.44a7.36 7.36 0 1 1-4.88 12.88l-2.48-2.21m4.6-.55h-4.6v4.6',
  ),
);
