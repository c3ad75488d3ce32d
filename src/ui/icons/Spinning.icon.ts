/*
 * Draws a stationary bike in two strokes, the wheel behind the frame.
 */
import {createIcon, outlined} from './createIcon';

export const SpinningIcon = createIcon(
  [25, 24],
  outlined('M4 14.5a4 4 0 1 0 8 0a4 4 0 1 0-8 0'),
  outlined('M8 14.5l1.5-9.5h-3m1.5 9.5h7l2.5-7m-2.5 0h5m-5 7l2 6m-13 0h17'),
);
