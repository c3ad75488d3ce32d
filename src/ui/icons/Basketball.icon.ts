/*
 * Draws a ball: a circle crossed by two diagonals and two arcs.
 */
import {createIcon, outlined} from './createIcon';

export const BasketballIcon = createIcon(
  24,
  outlined(
    'M3 12a9 9 0 1 0 18 0a9 9 0 1 0-18 0m2.65-6.35l12.7 12.7m-12.7 0l12.7-12.7m-6.35-2.65a9 9 0 0 0 9 9m-18 0a9 9 0 0 1 9 9',
  ),
);
