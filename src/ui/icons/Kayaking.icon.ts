/*
 * Draws a slender hull from top right to bottom left, crossed by a paddle with a blade at each
 * end.
 */
import {createIcon, outlined} from './createIcon';

export const KayakingIcon = createIcon(
  24,
  outlined(
    'M6.41 6.41a2 2 0 0 0 0-2.82l-1.41-1.42l-2.83 2.83l1.42 1.41a2 2 0 0 0 2.82 0m11.18 11.18a2 2 0 0 0 0 2.82l1.41 1.42l2.83-2.83l-1.42-1.41a2 2 0 0 0-2.82 0m-11.09-11.09l11 11m4.5-15c-9.98 2.6-17.63 7.95-20 19.5c9.98-2.6 17.63-7.95 20-19.5m-15.5 10l5 5m1-11l5 5',
  ),
);
