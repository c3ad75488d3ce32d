/*
 * Draws a letter i in a circle, dotted by a h.01 segment.
 */
import {createIcon, outlined} from './createIcon';

export const InfoIcon = createIcon(24, outlined('M3 12a9 9 0 1 0 18 0a9 9 0 0 0-18 0m9-3h.01m-1.01 3h1v4h1'));
