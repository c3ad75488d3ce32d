/*
 * Draws a video camera as outlines, with the lens to the right.
 */
import {createIcon, outlined} from './createIcon';

export const LiveOutlineIcon = createIcon(
  24,
  outlined(
    'M15 10l4.55-2.28a1 1 0 0 1 1.45.9v6.76a1 1 0 0 1-1.45.9l-4.55-2.28v-4m-12-2a2 2 0 0 1 2-2h8a2 2 0 0 1 2 2v8a2 2 0 0 1-2 2h-8a2 2 0 0 1-2-2v-8',
  ),
);
