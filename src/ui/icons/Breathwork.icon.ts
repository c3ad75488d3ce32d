/*
 * Draws three gusts of wind, each curling at its right end.
 */
import {createIcon, outlined} from './createIcon';

export const BreathworkIcon = createIcon(
  24,
  outlined(
    'M5 8h8.5a2.5 2.5 0 1 0-2.34-3.24m-8.16 7.24h15.5a2.5 2.5 0 1 1-2.34 3.24m-12.16.76h5.5a2.5 2.5 0 1 1-2.34 3.24',
  ),
);
