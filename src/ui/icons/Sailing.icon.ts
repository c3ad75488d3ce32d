/*
 * Draws a boat with a sail above a line of waves, which repeats arcs of radius 2.4.
 */
import {createIcon, outlined} from './createIcon';

export const SailingIcon = createIcon(
  24,
  outlined(
    'M2 20a2.4 2.4 0 0 0 2 1a2.4 2.4 0 0 0 2-1a2.4 2.4 0 0 1 2-1a2.4 2.4 0 0 1 2 1a2.4 2.4 0 0 0 2 1a2.4 2.4 0 0 0 2-1a2.4 2.4 0 0 1 2-1a2.4 2.4 0 0 1 2 1a2.4 2.4 0 0 0 2 1a2.4 2.4 0 0 0 2-1m-18-2l-1-3h18l-1 3m-9-6h7l-7-9v9m-3-5l-2 5',
  ),
);
