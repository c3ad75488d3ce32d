/*
 * Draws a framed landscape with two hills and a dot for the sun.
 */
import {createIcon, outlined} from './createIcon';

export const PictureIcon = createIcon(
  24,
  outlined(
    'M15 8h.01m-12.01-2a3 3 0 0 1 3-3h12a3 3 0 0 1 3 3v12a3 3 0 0 1-3 3h-12a3 3 0 0 1-3-3v-12m0 10l5-5c.93-.89 2.07-.89 3 0l5 5m-2-2l1-1c.93-.89 2.07-.89 3 0l3 3',
  ),
);
