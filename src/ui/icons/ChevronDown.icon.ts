/*
 * Draws a chevron pointing down, with its tip at 12, 15.
 */
import {createIcon, outlined} from './createIcon';

export const ChevronDownIcon = createIcon(24, outlined('M6 9l6 6l6-6'));
