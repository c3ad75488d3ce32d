/*
 * Draws a bat in one stroke, then the ball together with the line across the bat.
 */
import {createIcon, outlined} from './createIcon';

export const TableTennisIcon = createIcon(
  [25, 24],
  outlined(
    'M13.22 20.71a7.64 7.64 0 0 1-7.48-12.75l.72-.72a7.64 7.64 0 0 1 9.1-1.29l2.39-2.34a2.08 2.08 0 0 1 3.06 2.81l-.12.13l-2.35 2.39a7.64 7.64 0 0 1-1.05 8.86',
  ),
  outlined('M11.5 18a3 3 0 1 0 6 0a3 3 0 1 0-6 0m-1.7-12.7l9.4 9.4'),
);
