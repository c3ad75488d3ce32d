/*
 * Draws a swimmer above a wavy water line as one stroked path, in a box slightly wider than high.
 */
import {createIcon, outlined} from './createIcon';

export const SwimmingIcon = createIcon(
  [25, 24],
  outlined(
    'M14.5 8a2 2 0 1 0 4 0a2 2 0 1 0-4 0m-8 3l4-2l3.5 3l-1.5 2m-9 2.75a2.4 2.4 0 0 0 1 .25a2.4 2.4 0 0 0 2-1a2.4 2.4 0 0 1 2-1a2.4 2.4 0 0 1 2 1a2.4 2.4 0 0 0 2 1a2.4 2.4 0 0 0 2-1a2.4 2.4 0 0 1 2-1a2.4 2.4 0 0 1 2 1a2.4 2.4 0 0 0 2 1a2.4 2.4 0 0 0 1-.25',
  ),
);
