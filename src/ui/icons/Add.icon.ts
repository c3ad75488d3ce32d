/*
 * Draws a plus as one closed shape with rounded arms.
 */
import {createIcon} from './createIcon';

export const AddIcon = createIcon(12, {
  d: 'M5 1a1 1 0 0 1 2 0v4h4a1 1 0 0 1 0 2h-4v4a1 1 0 0 1-2 0v-4h-4a1 1 0 0 1 0-2h4z',
});
