export interface Press {
  /** Where it was in the window. */
  x: number;
  y: number;
  /** When it ended, in milliseconds. */
  at: number;
}

/** How long after a press its twin may come. */
export const TWIN_MS = 500;
/** How far from it, in every direction: a finger's width. */
export const FINGER = 40;
