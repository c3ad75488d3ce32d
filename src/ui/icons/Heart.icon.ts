/*
 * Draws a heart on a 21-unit size, giving outlined 2.
 */
import {createIcon, outlined} from './createIcon';

export const HeartIcon = createIcon(
  21,
  outlined('M17.06 11l-6.56 6.5l-6.56-6.5a4.38 4.38 0 1 1 6.56-5.74a4.38 4.38 0 1 1 6.56 5.75', 2),
);
