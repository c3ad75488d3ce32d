/*
 * Draws a crescent moon as a stroked line.
 */
import {createIcon} from './createIcon';

export const SleepIcon = createIcon(24, {
  d: 'M12 3c.13 0 .26 0 .39 0a7.5 7.5 0 0 0 7.92 12.45a9 9 0 1 1-8.31-12.46v.01',
  strokeWidth: 1.5,
});
