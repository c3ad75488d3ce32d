/*
 * Draws a stopwatch, with top bar, hand and round case in one path.
 */
import {createIcon, outlined} from './createIcon';

export const TimerIcon = createIcon(
  24,
  outlined('M10.16 2.8h3.68m-1.84 11.04l2.76-2.76m-10.12 2.76a7.36 7.36 0 1 0 14.72 0a7.36 7.36 0 1 0-14.72 0'),
);
