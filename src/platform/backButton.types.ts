export interface BackTaker {
  /** Whether it is what the user sees: a screen may have opened above it. */
  isInFront: () => boolean;
  onBack: () => void;
}
