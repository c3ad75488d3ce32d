/*
 * Draws a check mark in a circle, giving outlined 1.25 for both.
 */
import {createIcon, outlined} from './createIcon';

export const DoneIcon = createIcon(
  20,
  outlined('M2.5 10a7.5 7.5 0 1 0 15 0a7.5 7.5 0 1 0-15 0', 1.25),
  outlined('M7.5 10l1.67 1.67l3.33-3.34', 1.25),
);
