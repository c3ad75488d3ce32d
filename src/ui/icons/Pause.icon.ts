/*
 * Draws two upright bars with rounded corners, each a closed shape.
 */
import {createIcon} from './createIcon';

export const PauseIcon = createIcon(24, {
  d: 'M9 4h-2a2 2 0 0 0-2 2v12a2 2 0 0 0 2 2h2a2 2 0 0 0 2-2v-12a2 2 0 0 0-2-2zm8 0h-2a2 2 0 0 0-2 2v12a2 2 0 0 0 2 2h2a2 2 0 0 0 2-2v-12a2 2 0 0 0-2-2z',
});
