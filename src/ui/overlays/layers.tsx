import {atom, useAtomValue, useSetAtom} from 'jotai';
import {type ReactNode, useEffect, useId} from 'react';

const layersAtom = atom<readonly string[]>([]);
const aboveAtom = atom<ReactNode>(null);

/** Whether a sheet, menu or dialog covers the app. */
export const useIsCovered = () => useAtomValue(layersAtom).length > 0;

/** Draws its children where they stand, or in the topmost overlay while one covers the app. */
export function AboveOverlays({children}: {children: ReactNode}) {
  const isCovered = useIsCovered();
  const setAbove = useSetAtom(aboveAtom);
  useEffect(() => setAbove(isCovered ? children : null), [isCovered, children, setAbove]);
  return isCovered ? null : children;
}

/** The last thing in every overlay: shows what must stay visible above the topmost one. */
export function AboveOverlaysOutlet() {
  const id = useId();
  const setLayers = useSetAtom(layersAtom);
  const isTop = useAtomValue(layersAtom).at(-1) === id;
  const above = useAtomValue(aboveAtom);
  useEffect(() => {
    setLayers(layers => [...layers, id]);
    return () => setLayers(layers => layers.filter(layer => layer !== id));
  }, [id, setLayers]);
  return isTop ? above : null;
}
