export interface Press {
  /** Where it was in the window. */
  x: number;
  y: number;
  /** When it ended. */
  at: number;
}
