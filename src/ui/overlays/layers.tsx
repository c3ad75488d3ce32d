import {atom, getDefaultStore, useAtomValue, useSetAtom} from 'jotai';
import {type ReactNode, useEffect} from 'react';

export interface OpenOverlay {
  /** What the phone's back button does. Without it, only the overlay's own buttons close it. */
  onBack?: () => void;
  /** What was begun in it would be lost: only the user closes it. */
  hasUnsavedWork?: boolean;
  /** It was told to close, and its owner has not answered yet. */
  isAsked: boolean;
}

/** A part of the app may have a store of its own; what covers the app covers all of it. */
export const options = {store: getDefaultStore()};
/** The sheets, menus and dialogs that lie over the app, the topmost last. One that fades away lies there no more. */
export const overlaysAtom = atom<readonly OpenOverlay[]>([]);
const aboveAtom = atom<ReactNode>(null);

/** How many of them cover the app. */
export const useLayerCount = () => useAtomValue(overlaysAtom, options).length;

export const useHasOpenOverlay = () => useLayerCount() > 0;

/** Whether one does at this moment, for code that draws nothing. */
export const isCovered = () => options.store.get(overlaysAtom).length > 0;

/** Long enough for what is about to open to be there. */
const SETTLED_AFTER_MS = 600;

/** Runs the action once nothing covers the app: for a question that may wait until a celebration is over. */
export function runWhenOverlaysClosed(action: () => void) {
  setTimeout(() => {
    if (!isCovered()) return action();
    const stop = options.store.sub(overlaysAtom, () => {
      if (isCovered()) return;
      stop();
      action();
    });
  }, SETTLED_AFTER_MS);
}

/** Draws its children where they stand, or in the topmost overlay while one covers the app. */
export function AboveOverlays({children}: {children: ReactNode}) {
  const isCovered = useHasOpenOverlay();
  const setAbove = useSetAtom(aboveAtom, options);
  useEffect(() => setAbove(isCovered ? children : null), [isCovered, children, setAbove]);
  return isCovered ? null : children;
}

/** The last thing in the topmost overlay: shows what must stay visible above it. */
export const AboveOverlaysOutlet = () => useAtomValue(aboveAtom, options);
