/*
 * Draws a racket with its handle at the lower right; five h.01 segments mark the holes.
 */
import {createIcon, outlined} from './createIcon';

export const PadelTennisIcon = createIcon(
  [25, 24],
  outlined(
    'M6.18 14.32a6.25 6.25 0 1 1 9.29-8.36c2.01 2.23 1.52 4.68 1.01 7.84l3.34 3.72l-2.6 2.34l-3.34-3.72c-3.2.19-5.69.41-7.7-1.82zm3.32-7.82h.01m-2.51 2.5h.01m4.99 0h.01m-2.51 2.5h.01m-.01-2.5h.01',
  ),
);
