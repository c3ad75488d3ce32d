import type {ReactNode} from 'react';

export interface OverlayLayerProps {
  /** What a screen reader calls a layer without a title. */
  label?: string;
  /** The Android back button, or Escape. Without it they do nothing, and the screen behind stays as it is. */
  onRequestClose?: () => void;
  children: ReactNode;
}
