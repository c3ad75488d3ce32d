/*
 * Draws a clipboard with its clip at the top and a check mark inside.
 */
import {createIcon, outlined} from './createIcon';

export const CheckInIcon = createIcon(
  24,
  outlined(
    'M9 5h-2a2 2 0 0 0-2 2v12a2 2 0 0 0 2 2h10a2 2 0 0 0 2-2v-12a2 2 0 0 0-2-2h-2m-6 0a2 2 0 0 1 2-2h2a2 2 0 0 1 2 2a2 2 0 0 1-2 2h-2a2 2 0 0 1-2-2m0 9l2 2l4-4',
  ),
);
