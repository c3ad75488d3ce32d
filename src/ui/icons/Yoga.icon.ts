/*
 * Draws a figure with outstretched arms, limbs and head in one path.
 */
import {createIcon, outlined} from './createIcon';

export const YogaIcon = createIcon(
  24,
  outlined('M4 20h4l1.5-3m7.5 3l-1-5h-5l1-7m-8 2l4-1l4-1l4 1.5l4 1.5m-9.99-6a2 2 0 1 0 4 0a2 2 0 1 0-4 0'),
);
