/*
 * Draws a stretching figure, with limbs and round head sharing one path.
 */
import {createIcon, outlined} from './createIcon';

export const StretchingIcon = createIcon(
  24,
  outlined('M6.5 21l3.5-5m-5-5l7-2m4 12l-4-7v-5l7-4m-9.99 1a2 2 0 1 0 4 0a2 2 0 1 0-4 0'),
);
