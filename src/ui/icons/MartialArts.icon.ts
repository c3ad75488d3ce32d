/*
 * Draws a kicking figure with a circle for the head.
 */
import {createIcon, outlined} from './createIcon';

export const MartialArtsIcon = createIcon(
  24,
  outlined('M3 9l4.5 1l3 2.5m2.5 8.5v-8l3-5.5m-8-3l4 2l4 1l4 3.5l-2 3.5m-2.99-9.5a2 2 0 1 0 4 0a2 2 0 1 0-4 0'),
);
