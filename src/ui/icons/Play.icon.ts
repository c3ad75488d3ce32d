/*
 * Draws a triangle pointing right, with rounded corners.
 */
import {createIcon} from './createIcon';

export const PlayIcon = createIcon(24, {d: 'M6 4v16a1 1 0 0 0 1.52.85l13-8a1 1 0 0 0 0-1.7l-13-8a1 1 0 0 0-1.52.85z'});
