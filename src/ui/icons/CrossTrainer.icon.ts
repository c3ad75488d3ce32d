/*
 * Draws a person in one outline and the machine's post and base in another.
 */
import {createIcon, outlined} from './createIcon';

export const CrossTrainerIcon = createIcon(
  [25, 24],
  outlined(
    'M7.75 4.25a1.75 1.75 0 1 0 3.5 0a1.75 1.75 0 1 0-3.5 0m1.75 4.75v5l-3 3.75m3-3.75l3.25 1.25v2.5m-3.25-8.5l5.75 1.5',
  ),
  outlined('M18 21l-2-15.5m-12 15.5h17'),
);
