interface ViewerKeys {
  onStep: (step: 1 | -1) => void;
  onClose: () => void;
}

/** Arrow keys and Escape, for browsers only. */
export const useViewerKeys = (_keys: ViewerKeys) => undefined;
