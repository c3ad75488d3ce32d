/*
 * Draws a plus whose two lines span 5 to 19.
 */
import {createIcon, outlined} from './createIcon';

export const PlusIcon = createIcon(24, outlined('M12 5v14m-7-7h14'));
