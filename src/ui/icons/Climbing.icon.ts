/*
 * Draws a mountain on a baseline with a zigzag snow line.
 */
import {createIcon, outlined} from './createIcon';

export const ClimbingIcon = createIcon(
  24,
  outlined('M3 20h18l-6.92-14.61a2.3 2.3 0 0 0-4.16 0l-6.92 14.61m4.5-9l2 2.5l2.5-2.5l2 3l2.5-2'),
);
