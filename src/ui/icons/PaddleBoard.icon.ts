/*
 * Draws a pointed board with a centre line, and a paddle upright beside it.
 */
import {createIcon, outlined} from './createIcon';

export const PaddleBoardIcon = createIcon(
  24,
  outlined(
    'M8 2.5c-2.7 2.5-4 5.8-4 9.5c0 3.7 1.3 7 4 9.5c2.7-2.5 4-5.8 4-9.5c0-3.7-1.3-7-4-9.5zm0 5.5v8m7.5-13h4m-2 0v11m-1.75 0h3.5v4.5a1.75 1.75 0 0 1-3.5 0z',
  ),
);
