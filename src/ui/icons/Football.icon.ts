/*
 * Draws a ball: a circle around a pentagon with a seam from each corner.
 */
import {createIcon, outlined} from './createIcon';

export const FootballIcon = createIcon(
  24,
  outlined(
    'M3 12a9 9 0 1 0 18 0a9 9 0 1 0-18 0m9-5l4.76 3.45l-1.76 5.55h-6l-1.76-5.55l4.76-3.45m0 0v-4m3 13l2.5 3m-.74-8.55l3.74-1.45m-11.44 7.05l-2.56 2.95m.74-8.55l-3.74-1.45',
  ),
);
