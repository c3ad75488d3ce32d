/*
 * Draws a ball outline, then the two seams curving inside it.
 */
import {createIcon, outlined} from './createIcon';

export const TennisIcon = createIcon(
  [25, 24],
  outlined('M3.5 12a9 9 0 1 0 18 0a9 9 0 1 0-18 0'),
  outlined('M6.5 5.3a9 9 0 0 1 0 13.4m12-13.4a9 9 0 0 0 0 13.4'),
);
