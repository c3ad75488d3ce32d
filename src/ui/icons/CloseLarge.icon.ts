/*
 * Draws a wider cross than CloseIcon, spanning 5 to 19.
 */
import {createIcon, outlined} from './createIcon';

export const CloseLargeIcon = createIcon(24, outlined('M19 5l-14 14m0-14l14 14'));
