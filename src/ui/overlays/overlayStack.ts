import {useAtomValue} from 'jotai';
import {useLayoutEffect} from 'react';

import {useConst} from '@/core/react/useConst';

import {ignoreDoublePress} from './doublePress';
import {type OpenOverlay, overlaysAtom, storeOptions} from './openOverlays';

const {store} = storeOptions;

/** An overlay that is still open after this time has ignored the request, and can be asked again. */
const CLOSE_TIMEOUT_MS = 300;

/** Registers an overlay while it is open. Returns whether it is the topmost one. */
export function useRegisterOverlay(
  isOpen: boolean,
  {onBack, hasUnsavedWork}: Pick<OpenOverlay, 'onBack' | 'hasUnsavedWork'>,
) {
  const overlay = useConst<OpenOverlay>(() => ({isClosing: false}));
  useLayoutEffect(() => {
    Object.assign(overlay, {onBack, hasUnsavedWork});
  });
  // A layout effect, so that it runs before the next press is handled.
  useLayoutEffect(() => {
    if (!isOpen) return;
    Object.assign(overlay, {isClosing: false});
    store.set(overlaysAtom, overlays => [...overlays, overlay]);
    return () => {
      store.set(overlaysAtom, overlays => overlays.filter(other => other !== overlay));
      ignoreDoublePress();
    };
  }, [isOpen, overlay]);
  return useAtomValue(overlaysAtom, storeOptions).at(-1) === overlay;
}

const findTop = () => store.get(overlaysAtom).findLast(({isClosing}) => !isClosing);

/**
 * Acts like the back button on the topmost overlay, so a dialog is cancelled. Returns false if none is open or if it
 * can only be closed with its own buttons.
 */
function dismissTop(): boolean {
  const top = findTop();
  if (!top?.onBack) return false;
  top.isClosing = true;
  setTimeout(() => {
    top.isClosing = false;
  }, CLOSE_TIMEOUT_MS);
  top.onBack();
  return true;
}

/** Dismisses all overlays from the top, but stops at one with unsaved work. Returns whether all are closed. */
function dismissAll(): boolean {
  while (!findTop()?.hasUnsavedWork && dismissTop());
  return !findTop();
}

export const overlayStack = {dismissTop, dismissAll};
