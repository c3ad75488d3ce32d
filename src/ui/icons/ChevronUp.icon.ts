/*
 * Draws a chevron pointing up, with its tip at 12, 9.
 */
import {createIcon, outlined} from './createIcon';

export const ChevronUpIcon = createIcon(24, outlined('M6 15l6-6l6 6'));
