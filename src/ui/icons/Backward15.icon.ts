/*
 * Draws an arrow that curves back leftwards around the number 15.
 */
import {createIcon, outlined} from './createIcon';

export const Backward15Icon = createIcon(
  24,
  outlined('M8 20h2a1 1 0 0 0 1-1v-1a1 1 0 0 0-1-1h-2v-3h3m4 4a6 6 0 1 0 0-12h-11m1 8v6m2-11l-3-3l3-3'),
);
