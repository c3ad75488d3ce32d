import {useAtomValue} from 'jotai';
import {useLayoutEffect} from 'react';

import {useConst} from '@/core/react/useConst';

import {ignoreDoublePress} from './doublePress';
import {type OpenOverlay, options, overlaysAtom} from './layers';

const {store} = options;

/** Longer than an owner takes to answer. What is still open then wanted to stay, and can be asked again. */
const ANSWER_MS = 300;

/** Names an overlay as one that lies over the app while it is open: not while it fades away. Gives whether it is the topmost. */
export function useOpenOverlay(
  isOpen: boolean,
  {onBack, hasUnsavedWork}: Pick<OpenOverlay, 'onBack' | 'hasUnsavedWork'>,
) {
  const overlay = useConst<OpenOverlay>(() => ({isAsked: false}));
  useLayoutEffect(() => {
    Object.assign(overlay, {onBack, hasUnsavedWork});
  });
  // Before the browser hears of the next press.
  useLayoutEffect(() => {
    if (!isOpen) return;
    Object.assign(overlay, {isAsked: false});
    store.set(overlaysAtom, overlays => [...overlays, overlay]);
    return () => {
      store.set(overlaysAtom, overlays => overlays.filter(other => other !== overlay));
      ignoreDoublePress();
    };
  }, [isOpen, overlay]);
  return useAtomValue(overlaysAtom, options).at(-1) === overlay;
}

const findTop = () => store.get(overlaysAtom).findLast(({isAsked}) => !isAsked);

/**
 * Does what the phone's back button does to the topmost sheet, menu or dialog: a question is answered with "Cancel". False
 * when nothing is open, or when the topmost closes only by its own buttons.
 */
function dismissTop(): boolean {
  const top = findTop();
  if (!top?.onBack) return false;
  top.isAsked = true;
  setTimeout(() => {
    top.isAsked = false;
  }, ANSWER_MS);
  top.onBack();
  return true;
}

/** The same to all that is open, from the top, but for what holds somebody's work. True when nothing is left. */
function dismissAll(): boolean {
  while (!findTop()?.hasUnsavedWork && dismissTop());
  return !findTop();
}

export const overlayStack = {dismissTop, dismissAll};
