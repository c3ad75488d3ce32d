/*
 * Draws a tilted shoe, the line under it and a lace mark in one stroked path.
 */
import {createIcon, outlined} from './createIcon';

export const WalkingIcon = createIcon(
  24,
  outlined(
    'M14.76 10.55l4.42-4.67m-.74 11.64h2.76m-11.5 3.68l10.96-11.58a1.84 1.84 0 0 0-.2-2.77l-5.16-3.87a.92.92 0 0 0-1.46.74v1.84a1.84 1.84 0 0 1-1.28 1.75l-3.62 1.06a.92.92 0 0 0-.62.87c-.14 5.88-1.92 8.28-3.68 8.28a1.84 1.84 0 0 0 0 3.68h12.88',
  ),
);
