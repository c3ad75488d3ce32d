/*
 * Draws a paper plane flying to the top right.
 */
import {createIcon, outlined} from './createIcon';

export const SendIcon = createIcon(
  24,
  outlined('M10 14l11-11m0 0l-6.5 18a.55.55 0 0 1-1 0l-3.5-7l-7-3.5a.55.55 0 0 1 0-1l18-6.5'),
);
