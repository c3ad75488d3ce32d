import {useLayoutEffect, useRef} from 'react';

import {ignoreSecondPress} from './secondPress';

interface OpenOverlay {
  /** What the phone's back button does. Without it, only the overlay's own buttons close it. */
  onBack?: () => void;
  /** What was begun in it would be lost: only the user closes it. */
  holdsWork?: boolean;
  /** It was told to close, and its owner has not answered yet. */
  isAsked: boolean;
}

/** Longer than an owner takes to answer. What is still open then wanted to stay, and can be asked again. */
const ANSWER_MS = 300;

let overlays: readonly OpenOverlay[] = [];

/** Names an overlay as one that lies over the app while it is open: not while it fades away. */
export function useOpenOverlay(isOpen: boolean, {onBack, holdsWork}: Pick<OpenOverlay, 'onBack' | 'holdsWork'>) {
  const overlay = useRef<OpenOverlay>({isAsked: false});
  useLayoutEffect(() => {
    Object.assign(overlay.current, {onBack, holdsWork});
  });
  // Before the browser hears of the next press.
  useLayoutEffect(() => {
    if (!isOpen) return;
    const {current} = overlay;
    current.isAsked = false;
    overlays = [...overlays, current];
    return () => {
      overlays = overlays.filter(other => other !== current);
      ignoreSecondPress();
    };
  }, [isOpen]);
}

const findTop = () => overlays.filter(({isAsked}) => !isAsked).at(-1);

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
  while (!findTop()?.holdsWork && dismissTop());
  return !findTop();
}

export const openOverlays = {dismissTop, dismissAll};
