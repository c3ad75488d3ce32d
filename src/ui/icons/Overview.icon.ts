/*
 * Draws two squares, one above the other, each with a long and a short line beside it.
 */
import {createIcon, outlined} from './createIcon';

export const OverviewIcon = createIcon(
  24,
  outlined(
    'M13 5h8m-8 4h5m-5 6h8m-8 4h5m-15-14a1 1 0 0 1 1-1h4a1 1 0 0 1 1 1v4a1 1 0 0 1-1 1h-4a1 1 0 0 1-1-1v-4m0 10a1 1 0 0 1 1-1h4a1 1 0 0 1 1 1v4a1 1 0 0 1-1 1h-4a1 1 0 0 1-1-1v-4',
  ),
);
