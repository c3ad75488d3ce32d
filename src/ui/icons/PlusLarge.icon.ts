/*
 * Draws a larger plus than PlusIcon, spanning 4 to 20.
 */
import {createIcon, outlined} from './createIcon';

export const PlusLargeIcon = createIcon(24, outlined('M12 4v16m-8-8h16'));
