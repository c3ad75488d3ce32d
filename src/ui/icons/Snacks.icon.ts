/*
 * Draws an apple with a curved stem, setting its stroke width and round caps itself instead of
 * using outlined.
 */
import {createIcon} from './createIcon';

export const SnacksIcon = createIcon(24, {
  d: 'M12 6.97v-3.25a.92.92 0 0 1 .92-.92m4.82 17.48a13.8 13.8 0 0 0 3.46-9.2a5.52 5.52 0 0 0-9.2-4.11a5.52 5.52 0 0 0-9.2 4.11a13.89 13.89 0 0 0 3.46 9.2a2.76 2.76 0 0 0 3.36.6a5.06 5.06 0 0 1 4.76 0a2.76 2.76 0 0 0 3.36-.6',
  strokeWidth: 1.5,
  strokeLinecap: 'round',
});
