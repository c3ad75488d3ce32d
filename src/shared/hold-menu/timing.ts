/** Delay before the item reacts to a hold. The menu opens `PRESS_MS` later. */
export const HOLD_DELAY_MS = 150;
export const PRESS_MS = 210;
export const PRESSED_SCALE = 0.95;
export const RELEASE = {duration: 75};
/** Duration of opening and closing. A reaction is reported after it, once the item is back in place. */
export const MOVE_MS = 150;
export const SHIFT_SPRING = {damping: 33, mass: 1.03, stiffness: 500};
export const MENU_SPRING = {damping: 39, mass: 1.09, stiffness: 500};
