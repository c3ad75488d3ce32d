import type {ReactNode} from 'react';

export interface OverlayLayerProps {
  /** False while it fades out: it then no longer has the focus or handles the back button. */
  isOpen?: boolean;
  /** For screen readers, if the layer has no title. */
  label?: string;
  /** Called by the back button or Escape. Without it, both do nothing. */
  onRequestClose?: () => void;
  /**
   * Set it if closing would lose work, such as a recording. Notifications and links then wait until the user closes the
   * layer.
   */
  hasUnsavedWork?: boolean;
  children: ReactNode;
}
