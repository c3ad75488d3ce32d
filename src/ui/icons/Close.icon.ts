/*
 * Draws a cross whose two diagonals span 6 to 18.
 */
import {createIcon, outlined} from './createIcon';

export const CloseIcon = createIcon(24, outlined('M18 6l-12 12m0-12l12 12'));
