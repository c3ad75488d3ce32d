/*
 * Draws a lotus-like flower from overlapping arcs in one stroked path.
 */
import {createIcon, outlined} from './createIcon';

export const WellbeingIcon = createIcon(
  24,
  outlined(
    'M2 9a10 10 0 1 0 20 0m-10 10a10 10 0 0 1 10-10m-20 0a10 10 0 0 1 10 10m0-15a9.7 9.7 0 0 1 2.99 7.5m-5.98 0a9.7 9.7 0 0 1 2.99-7.5',
  ),
);
