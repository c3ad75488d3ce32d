/*
 * Draws a notebook with a line along its spine and a fork.
 */
import {createIcon, outlined} from './createIcon';

export const FoodDiaryIcon = createIcon(
  24,
  outlined(
    'M6 4h11a2 2 0 0 1 2 2v12a2 2 0 0 1-2 2h-11a1 1 0 0 1-1-1v-14a1 1 0 0 1 1-1m3 0v18m3-14.5v2a2 2 0 0 0 4 0v-2m-2 4v5',
  ),
);
