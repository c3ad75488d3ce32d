import {atom, getDefaultStore, useAtomValue, useSetAtom} from 'jotai';
import {type ReactNode, useEffect} from 'react';

export interface OpenOverlay {
  /** Called by the back button. Without it, only the overlay's own buttons close it. */
  onBack?: () => void;
  /** Only the user may close it. */
  hasUnsavedWork?: boolean;
  /** `onBack` was called, but the overlay is still open. */
  isClosing: boolean;
}

/** Always the default store: parts of the app may have their own, but overlays cover them all. */
export const storeOptions = {store: getDefaultStore()};
/** Open sheets, menus and dialogs, topmost last. Excludes those fading out. */
export const overlaysAtom = atom<readonly OpenOverlay[]>([]);
const aboveAtom = atom<ReactNode>(null);

export const useOverlayCount = () => useAtomValue(overlaysAtom, storeOptions).length;

export const useHasOpenOverlay = () => useOverlayCount() > 0;

/** For code outside components. */
export const hasOpenOverlay = () => storeOptions.store.get(overlaysAtom).length > 0;

/** Time for a pending overlay to open. */
const SETTLED_AFTER_MS = 600;

/** Runs the action once no overlay is open, for dialogs that can wait until a celebration is closed. */
export function runWhenOverlaysClosed(action: () => void) {
  setTimeout(() => {
    if (!hasOpenOverlay()) return action();
    const stop = storeOptions.store.sub(overlaysAtom, () => {
      if (hasOpenOverlay()) return;
      stop();
      action();
    });
  }, SETTLED_AFTER_MS);
}

/** Renders its children in place or, while overlays are open, inside the topmost one. */
export function AboveOverlays({children}: {children: ReactNode}) {
  const hasOverlay = useHasOpenOverlay();
  const setAbove = useSetAtom(aboveAtom, storeOptions);
  useEffect(() => setAbove(hasOverlay ? children : null), [hasOverlay, children, setAbove]);
  return hasOverlay ? null : children;
}

/** Rendered last in the topmost overlay, for the children of `AboveOverlays`. */
export const AboveOverlaysOutlet = () => useAtomValue(aboveAtom, storeOptions);
