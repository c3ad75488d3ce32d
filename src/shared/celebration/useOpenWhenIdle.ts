import {useIsFocused} from '@react-navigation/native';
import {atom, useAtom} from 'jotai';
import {useCallback, useEffect, useId} from 'react';

import {isTyping} from '@/ui/overlays/isTyping';
import {useHasOpenOverlay} from '@/ui/overlays/openOverlays';

/** Time for another sheet to close, or for a login or notification to open a screen. */
const IDLE_MS = 600;

/** The sheet that is open, as only one may open automatically at a time. */
const activeIdAtom = atom<string | null>(null);

/**
 * For sheets that open automatically. `isOpen` becomes true once `isDue` is set, the screen has the focus, no overlay
 * is open and the user isn't typing. It becomes false when another screen opens. `isBlocked` only prevents opening.
 * Call `release` when the user has closed the sheet, so that the next one can open.
 */
export function useOpenWhenIdle(isDue: boolean, isBlocked = false) {
  const id = useId();
  const isFocused = useIsFocused();
  const hasOverlay = useHasOpenOverlay();
  const [activeId, setActiveId] = useAtom(activeIdAtom);
  const isOpen = isDue && isFocused && activeId === id;
  const isWaiting = isDue && !isBlocked && isFocused && !hasOverlay && activeId === null;

  const release = useCallback(() => setActiveId(current => (current === id ? null : current)), [id, setActiveId]);
  useEffect(() => (isOpen ? release : undefined), [isOpen, release]);
  useEffect(() => {
    if (!isWaiting) return;
    const timer = setInterval(() => {
      if (!isTyping()) setActiveId(current => current ?? id);
    }, IDLE_MS);
    return () => clearInterval(timer);
  }, [isWaiting, id, setActiveId]);

  return {isOpen, release};
}
