/*
 * Draws a ball outline, then its curved panel seams, split over two further paths.
 */
import {createIcon, outlined} from './createIcon';

export const VolleyballIcon = createIcon(
  [25, 24],
  outlined('M3.5 12a9 9 0 1 0 18 0a9 9 0 1 0-18 0'),
  outlined('M12.5 12a8 8 0 0 0 8 4m-12.5-2.5a12 12 0 0 0 8.5 6.5m-4-8a8 8 0 0 0-7.46 4.93'),
  outlined('M13.45 7.35a12 12 0 0 0-9.88 4.11m8.93.54a8 8 0 0 0-.54-8.93m4.09 12.08a12 12 0 0 0 1.38-10.61'),
);
