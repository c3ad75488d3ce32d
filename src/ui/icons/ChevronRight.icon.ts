/*
 * Draws a chevron pointing right, with its tip at 15, 12.
 */
import {createIcon, outlined} from './createIcon';

export const ChevronRightIcon = createIcon(24, outlined('M9 6l6 6l-6 6'));
