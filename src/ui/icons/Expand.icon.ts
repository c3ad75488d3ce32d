/*
 * Draws four diagonal arrows pointing outwards to the corners.
 */
import {createIcon, outlined} from './createIcon';

export const ExpandIcon = createIcon(
  24,
  outlined('M16 4h4v4m-6 2l6-6m-12 16h-4v-4m0 4l6-6m6 6h4v-4m-6-2l6 6m-12-16h-4v4m0-4l6 6'),
);
