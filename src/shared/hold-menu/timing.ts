/** A hold takes this long before anything is to be seen of it, and then this long to open the menu. */
export const HOLD_BEGINS_MS = 150;
export const PRESS_MS = 210;
export const PRESSED_SCALE = 0.95;
export const RELEASE = {duration: 75};
/** Showing and hiding, and how long a chosen reaction waits until the entry is back in its place. */
export const MOVE_MS = 150;
export const SHIFT_SPRING = {damping: 33, mass: 1.03, stiffness: 500};
export const MENU_SPRING = {damping: 39, mass: 1.09, stiffness: 500};
