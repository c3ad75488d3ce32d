/*
 * Draws a pencil over a square left open at the top right, giving outlined 1.25 for both.
 */
import {createIcon, outlined} from './createIcon';

export const EditIcon = createIcon(
  20,
  outlined(
    'M5.83 5.83h-.83a1.67 1.67 0 0 0-1.67 1.67v7.5a1.67 1.67 0 0 0 1.67 1.67h7.5a1.67 1.67 0 0 0 1.67-1.67v-.83',
    1.25,
  ),
  outlined('M16.99 5.49a1.75 1.75 0 0 0-2.48-2.48l-7.01 6.99v2.5h2.5l6.99-7.01m-3.66-1.32l2.5 2.5', 1.25),
);
