/*
 * Draws a disc of radius 4 inside an outlined circle of radius 9.
 */
import {createIcon, outlined} from './createIcon';

export const RecordIcon = createIcon(24, outlined('M3 12a9 9 0 1 0 18 0a9 9 0 1 0-18 0'), {
  d: 'M8 12a4 4 0 1 0 8 0a4 4 0 1 0-8 0',
});
