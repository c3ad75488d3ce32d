/*
 * Draws a chevron pointing left, with its tip at 9, 12.
 */
import {createIcon, outlined} from './createIcon';

export const ChevronLeftIcon = createIcon(24, outlined('M15 6l-6 6l6 6'));
