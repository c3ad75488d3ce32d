import type {ReactNode} from 'react';

export interface OverlayLayerProps {
  /** False while it fades away: it has lost the focus, and the back button goes to what lies under it. */
  isOpen?: boolean;
  /** What a screen reader calls a layer without a title. */
  label?: string;
  /** The back button, or Escape. Without it they do nothing, and the screen behind stays as it is. */
  onRequestClose?: () => void;
  /** What was begun in it would be lost, such as a recording: a screen that opens from outside waits until the user has closed it. */
  hasUnsavedWork?: boolean;
  children: ReactNode;
}
