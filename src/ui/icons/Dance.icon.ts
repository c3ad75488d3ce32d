/*
 * Draws a hanging mirror ball with a small plus-shaped sparkle beside it.
 */
import {createIcon, outlined} from './createIcon';

export const DanceIcon = createIcon(
  24,
  outlined(
    'M3.5 14a7 7 0 1 0 14 0a7 7 0 1 0-14 0m7-11v4m-3 7a3 7 0 1 0 6 0a3 7 0 1 0-6 0m-3.3-2.8h12.6m-12.6 5.6h12.6m2.2-12.8v4m-2-2h4',
  ),
);
