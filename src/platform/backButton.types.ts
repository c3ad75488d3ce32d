export interface BackListener {
  /** False if a screen has opened above the overlay. */
  isInFront: () => boolean;
  onBack: () => void;
}
