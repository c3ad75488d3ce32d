/*
 * Draws an arrow that runs left, then bends to point down.
 */
import {createIcon, outlined} from './createIcon';

export const CornerLeftDownArrowIcon = createIcon(24, outlined('M18 6h-6a3 3 0 0 0-3 3v10l-4-4m8 0l-4 4'));
