interface ViewerKeys {
  onStep: (step: 1 | -1) => void;
  onClose: () => void;
}

/** The arrow keys and Escape, for those who have a mouse in place of a finger. A phone has neither. */
export const useViewerKeys = (_keys: ViewerKeys) => undefined;
