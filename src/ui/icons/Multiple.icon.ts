/*
 * Draws a stack of three layers, the lower two as front edges.
 */
import {createIcon, outlined} from './createIcon';

export const MultipleIcon = createIcon(24, outlined('M12 4l-8 4l8 4l8-4l-8-4m-8 8l8 4l8-4m-16 4l8 4l8-4'));
