/*
 * Draws a gymnast with a circle for the head and lines for the limbs.
 */
import {createIcon, outlined} from './createIcon';

export const GymnasticsIcon = createIcon(
  24,
  outlined('M5 7a2 2 0 1 0 4 0a2 2 0 1 0-4 0m8 14l1-9l7-6m-18 5h6l5 1m-2.5-3.5l4.5-3.5'),
);
