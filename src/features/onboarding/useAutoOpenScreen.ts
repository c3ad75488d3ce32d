import {atom, useAtom} from 'jotai';
import {useEffect, useEffectEvent, useId, useState} from 'react';

import {useOpenWhenIdle} from '@/shared/celebration';

/** Who goes before everybody else, in their order. */
const firstAtom = atom<readonly string[]>([]);

interface TurnOptions {
  /** While it holds, whatever else opens by itself waits: also before it is known whether this one is due. */
  hasPriority?: boolean;
}

/**
 * Opens a screen over the tabs by itself, once in the life of the caller: as soon as it is due, the screen that the caller stands
 * in is in front, and the client does nothing else. So onboarding, surveys and assessments come one after another.
 * It redraws with every change of focus: call it in a component that draws nothing.
 */
export function useAutoOpenScreen(isDue: boolean, open: () => void, {hasPriority = false}: TurnOptions = {}) {
  const id = useId();
  const [first, setFirst] = useAtom(firstAtom);
  const [hasOpened, setHasOpened] = useState(false);
  const isHeldBack = first.length > 0 && first[0] !== id;
  const {isOpen: isTurn} = useOpenWhenIdle(isDue && !hasOpened && !isHeldBack);

  useEffect(() => {
    if (!hasPriority || hasOpened) return;
    setFirst(ids => [...ids, id]);
    return () => setFirst(ids => ids.filter(one => one !== id));
  }, [hasPriority, hasOpened, id, setFirst]);

  const openScreen = useEffectEvent(() => {
    setHasOpened(true);
    open();
  });
  useEffect(() => {
    // oxlint-disable-next-line react/set-state-in-effect -- whoever has opened gives the turn back
    if (isTurn) openScreen();
  }, [isTurn]);
}
