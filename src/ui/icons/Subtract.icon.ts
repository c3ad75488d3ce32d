/*
 * Draws a filled minus bar spanning its whole 12 by 2 box.
 */
import {createIcon} from './createIcon';

export const SubtractIcon = createIcon([12, 2], {d: 'M1 0h10a1 1 0 0 1 0 2h-10a1 1 0 0 1 0-2z'});
