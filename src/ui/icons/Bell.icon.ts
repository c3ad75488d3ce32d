/*
 * Draws a bell with its clapper as a curve below the rim.
 */
import {createIcon, outlined} from './createIcon';

export const BellIcon = createIcon(
  24,
  outlined(
    'M10 5a2 2 0 1 1 4 0a7 7 0 0 1 4 6v3a4 4 0 0 0 2 3h-16a4 4 0 0 0 2-3v-3a7 7 0 0 1 4-6m-1 12v1a3 3 0 0 0 6 0v-1',
  ),
);
