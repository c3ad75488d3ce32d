import {useIsFocused} from '@react-navigation/native';
import {atom, useAtom} from 'jotai';
import {useCallback, useEffect, useId} from 'react';

import {isTyping} from '@/ui/overlays/isTyping';
import {useHasOpenOverlay} from '@/ui/overlays/layers';

/** Long enough for a sheet to leave, and for the screen that a login or a notification opens. */
const QUIET_FOR_MS = 600;

/** Who has the turn: sheets that open by themselves come one after the other. */
const turnAtom = atom<string | null>(null);

/**
 * For what opens by itself: `isOpen` once something is due and the client does nothing else. It waits until the screen that it
 * stands in has the focus, nothing lies over it, and nobody writes; and it makes room when another screen opens.
 * While `isHeldBack` holds, nothing opens, but what is open stays. Call `endTurn` when the client has closed it: what is due
 * after that waits for the next quiet moment.
 */
export function useOpenWhenIdle(isDue: boolean, isHeldBack = false) {
  const id = useId();
  const isFocused = useIsFocused();
  const isCovered = useHasOpenOverlay();
  const [turn, setTurn] = useAtom(turnAtom);
  const isOpen = isDue && isFocused && turn === id;
  const isWaiting = isDue && !isHeldBack && isFocused && !isCovered && turn === null;

  const endTurn = useCallback(() => setTurn(current => (current === id ? null : current)), [id, setTurn]);
  useEffect(() => (isOpen ? endTurn : undefined), [isOpen, endTurn]);
  useEffect(() => {
    if (!isWaiting) return;
    const timer = setInterval(() => {
      if (!isTyping()) setTurn(current => current ?? id);
    }, QUIET_FOR_MS);
    return () => clearInterval(timer);
  }, [isWaiting, id, setTurn]);

  return {isOpen, endTurn};
}
