/*
 * Draws a smiling face; the eyes set no stroke, while the circle and the round-capped mouth do.
 */
import {createIcon} from './createIcon';

export const HappyIcon = createIcon(
  24,
  {d: 'M7.9 10a1.1 1.1 0 1 0 2.2 0a1.1 1.1 0 1 0-2.2 0m6 0a1.1 1.1 0 1 0 2.2 0a1.1 1.1 0 1 0-2.2 0'},
  {cx: 12, cy: 12, r: 9, strokeWidth: 1.5},
  {d: 'M8.5 14.5a4.2 4.2 0 0 0 7 0', strokeWidth: 1.5, strokeLinecap: 'round'},
);
