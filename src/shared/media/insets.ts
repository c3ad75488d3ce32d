/**
 * Gives all four sides the same size, except those that `overrides` replaces.
 */
interface Insets {
  top: number;
  right: number;
  bottom: number;
  left: number;
}

/** Insets for `hitSlop`. */
export const insets = (size: number, overrides?: Partial<Insets>): Insets => ({
  top: size,
  right: size,
  bottom: size,
  left: size,
  ...overrides,
});
