/*
 * Draws a flag on a pole with an open oval around its foot.
 */
import {createIcon, outlined} from './createIcon';

export const GolfIcon = createIcon(
  24,
  outlined('M12 18v-15l7 4l-7 4m-3 6.67c-.62.36-1 .82-1 1.33c0 1.1 1.8 2 4 2c2.2 0 4-.9 4-2c0-.5-.38-.97-1-1.33'),
);
