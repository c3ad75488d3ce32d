/*
 * Draws four steps rising to the right as one open stroke.
 */
import {createIcon, outlined} from './createIcon';

export const StairsIcon = createIcon([25, 24], outlined('M22.5 5h-5v5h-5v5h-5v5h-5'));
