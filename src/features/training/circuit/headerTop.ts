/** Distance between the safe area and the pages' headers, which leaves room for the stepper. */
export const HEADER_TOP = 24;
export const HEADER_HEIGHT = HEADER_TOP + 40;
