/*
 * Draws a square scale with a dial window near the top, in one path.
 */
import {createIcon, outlined} from './createIcon';

export const WeightIcon = createIcon(
  24,
  outlined(
    'M3 7a4 4 0 0 1 4-4h10a4 4 0 0 1 4 4v10a4 4 0 0 1-4 4h-10a4 4 0 0 1-4-4v-10m9 0c1.96 0 3.72.8 5 2.1l-2.96 2.9a3 3 0 0 0-2.03-.8a3 3 0 0 0-2.04.8l-2.96-2.9a6.98 6.98 0 0 1 5-2.1',
  ),
);
