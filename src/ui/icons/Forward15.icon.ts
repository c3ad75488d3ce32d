/*
 * Draws an arrow that curves forward to the right around the number 15.
 */
import {createIcon, outlined} from './createIcon';

export const Forward15Icon = createIcon(
  24,
  outlined('M17 9l3-3l-3-3m-8 15a6 6 0 1 1 0-12h11m-4 14h2a1 1 0 0 0 1-1v-1a1 1 0 0 0-1-1h-2v-3h3m-6 0v6'),
);
