/*
 * Draws a figure balancing in a V shape above a floor line.
 */
import {createIcon, outlined} from './createIcon';

export const PilatesIcon = createIcon(
  24,
  outlined('M3.25 6a1.75 1.75 0 1 0 3.5 0a1.75 1.75 0 1 0-3.5 0m3.25 4.5l4.5 6l8.5-8.5m-11.5 4.5l5.5-1.5m-10 9.5h17'),
);
