/*
 * Draws a ball as a circle with two curved seams and six short stitches.
 */
import {createIcon, outlined} from './createIcon';

export const BaseballIcon = createIcon(
  24,
  outlined(
    'M5.64 18.36a9 9 0 1 0 12.72-12.72a9 9 0 0 0-12.72 12.72m6.86-15.34a9 9 0 0 1-9.48 9.47m17.96-.98a9 9 0 0 0-9.47 9.47m-2.51-11.98l2 2m2 2l2 2m-4-8l2 1m-6 3l1 2m8-2l1 2m-6 3l2 1',
  ),
);
