/** How far below the safe area the pages' headers begin: the stepper stands above them. */
export const HEADER_TOP = 24;
/** Where its buttons end. */
export const HEADER_HEIGHT = HEADER_TOP + 40;
