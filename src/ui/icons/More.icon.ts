/*
 * Draws three dots in a row, centred at 5, 12 and 19.
 */
import {createIcon} from './createIcon';

export const MoreIcon = createIcon(24, {
  d: 'M3.5 12a1.5 1.5 0 1 0 3 0a1.5 1.5 0 1 0-3 0m7 0a1.5 1.5 0 1 0 3 0a1.5 1.5 0 1 0-3 0m7 0a1.5 1.5 0 1 0 3 0a1.5 1.5 0 1 0-3 0',
});
