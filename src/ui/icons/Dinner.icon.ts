/*
 * Draws a domed dish cover with a knob above a plate.
 */
import {createIcon, outlined} from './createIcon';

export const DinnerIcon = createIcon(24, outlined('M3 17.5h18m-16-3a7 7 0 0 1 14 0zm7-7v-2m-1.25 0h2.5m-6.25 15h10'));
