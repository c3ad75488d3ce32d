/*
 * Draws a shopping cart with two round wheels.
 */
import {createIcon, outlined} from './createIcon';

export const ShoppingListIcon = createIcon(
  24,
  outlined('M4 19a2 2 0 1 0 4 0a2 2 0 1 0-4 0m11 0a2 2 0 1 0 4 0a2 2 0 1 0-4 0m2-2h-11v-14h-2m2 2l14 1l-1 7h-13'),
);
