interface Insets {
  top: number;
  right: number;
  bottom: number;
  left: number;
}

/** The same margin on every side, for the `hitSlop` of small controls. */
export const insets = (size: number, overrides?: Partial<Insets>): Insets => ({
  top: size,
  right: size,
  bottom: size,
  left: size,
  ...overrides,
});
