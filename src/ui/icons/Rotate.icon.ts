/*
 * Draws two arcs with arrowheads that follow each other round a circle.
 */
import {createIcon, outlined} from './createIcon';

export const RotateIcon = createIcon(
  24,
  outlined('M20 11a8.1 8.1 0 0 0-15.5-2m-.5-4v4h4m-4 4a8.1 8.1 0 0 0 15.5 2m.5 4v-4h-4'),
);
