/*
 * Draws a tilted disc from elliptical arcs rotated by 72 degrees, with two short lines below it.
 */
import {createIcon, outlined} from './createIcon';

export const FrisbeeIcon = createIcon(
  24,
  outlined(
    'M3.76 13.15a3.75 8.5 72 1 0 16.17-5.25a3.75 8.5 72 1 0-16.17 5.25m0 0l.39 1.19c.65 2 4.77 2.39 9.24.94c4.47-1.45 7.57-4.2 6.93-6.19l-.39-1.19m-11.57 3.23a1.2 3.6 72 0 0 6.66-2.16m-11.02 10.53h4m3 1h6',
  ),
);
