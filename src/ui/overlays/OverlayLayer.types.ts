import type {ReactNode} from 'react';

export interface OverlayLayerProps {
  /** The Android back button, or Escape. Without it they do nothing, and the screen behind stays as it is. */
  onRequestClose?: () => void;
  children: ReactNode;
}
