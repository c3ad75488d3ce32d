import {atom, getDefaultStore, useAtomValue, useSetAtom} from 'jotai';
import {type ReactNode, useEffect, useId} from 'react';

/** A part of the app may have a store of its own; what covers the app covers all of it. */
const options = {store: getDefaultStore()};
const layersAtom = atom<readonly string[]>([]);
const aboveAtom = atom<ReactNode>(null);

/** How many sheets, menus and dialogs cover the app. */
export const useLayerCount = () => useAtomValue(layersAtom, options).length;

export const useIsCovered = () => useLayerCount() > 0;

/** Whether one does at this moment, for code that draws nothing. */
export const isCovered = () => options.store.get(layersAtom).length > 0;

/** Long enough for what is about to open to be there. */
const SETTLED_AFTER_MS = 600;

/** Runs the action once nothing covers the app: for a question that may wait until a celebration is over. */
export function whenUncovered(action: () => void) {
  setTimeout(() => {
    if (!isCovered()) return action();
    const stop = options.store.sub(layersAtom, () => {
      if (isCovered()) return;
      stop();
      action();
    });
  }, SETTLED_AFTER_MS);
}

/** Draws its children where they stand, or in the topmost overlay while one covers the app. */
export function AboveOverlays({children}: {children: ReactNode}) {
  const isCovered = useIsCovered();
  const setAbove = useSetAtom(aboveAtom, options);
  useEffect(() => setAbove(isCovered ? children : null), [isCovered, children, setAbove]);
  return isCovered ? null : children;
}

/** The last thing in every overlay: shows what must stay visible above the topmost one. */
export function AboveOverlaysOutlet({isOpen}: {isOpen: boolean}) {
  const id = useId();
  const setLayers = useSetAtom(layersAtom, options);
  const isTop = useAtomValue(layersAtom, options).at(-1) === id;
  const above = useAtomValue(aboveAtom, options);
  useEffect(() => {
    if (!isOpen) return;
    setLayers(layers => [...layers, id]);
    return () => setLayers(layers => layers.filter(layer => layer !== id));
  }, [id, isOpen, setLayers]);
  return isTop ? above : null;
}
