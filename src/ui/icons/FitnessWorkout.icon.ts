/*
 * Draws a heart with a pulse line running through its left side.
 */
import {createIcon, outlined} from './createIcon';

export const FitnessWorkoutIcon = createIcon(
  24,
  outlined(
    'M19.5 13.57l-7.5 7.43l-2.9-2.87m-6.11-8.1a5 5 0 0 1 9.01-3.02a5 5 0 1 1 7.5 6.57m-16.5-.58h2l2 3l2-6l1 3h3',
  ),
);
