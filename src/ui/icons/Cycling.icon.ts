/*
 * Draws two wheels with a rider's body and head above them.
 */
import {createIcon, outlined} from './createIcon';

export const CyclingIcon = createIcon(
  24,
  outlined(
    'M2 18a3 3 0 1 0 6 0a3 3 0 0 0-6 0m14 0a3 3 0 1 0 6 0a3 3 0 0 0-6 0m-4 1v-4l-3-3l5-4l2 3h3m-5.99-6a2 2 0 1 0 4 0a2 2 0 1 0-4 0',
  ),
);
