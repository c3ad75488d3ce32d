/*
 * Draws a clipboard with two rows; each `h.01` is a dot made by the round caps.
 */
import {createIcon, outlined} from './createIcon';

export const TaskIcon = createIcon(
  24,
  outlined(
    'M9 5h-2a2 2 0 0 0-2 2v12a2 2 0 0 0 2 2h10a2 2 0 0 0 2-2v-12a2 2 0 0 0-2-2h-2m-6 0a2 2 0 0 1 2-2h2a2 2 0 0 1 2 2a2 2 0 0 1-2 2h-2a2 2 0 0 1-2-2m0 7h.01m3.99 0h2m-6 4h.01m3.99 0h2',
  ),
);
