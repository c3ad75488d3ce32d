/*
 * Draws a runner in mid-stride with a circle for the head.
 */
import {createIcon, outlined} from './createIcon';

export const RunningIcon = createIcon(
  24,
  outlined('M11.01 5a2 2 0 1 0 4 0a2 2 0 1 0-4 0m-7.01 12l5 1l.75-1.5m5.25 4.5v-4l-4-3l1-6m-5 4v-3l5-1l3 3l3 1'),
);
