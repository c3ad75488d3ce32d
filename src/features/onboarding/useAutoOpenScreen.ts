import {atom, useAtom} from 'jotai';
import {useEffect, useEffectEvent, useId, useState} from 'react';

import {useOpenWhenIdle} from '@/shared/celebration';

/** Ids of the callers with priority, in order. */
const priorityAtom = atom<readonly string[]>([]);

interface AutoOpenOptions {
  /** Blocks all other screens that open automatically. Set it while it's still unknown whether this screen is due. */
  hasPriority?: boolean;
}

/**
 * Opens a screen automatically, once per mount: as soon as it's due, the caller's screen is focused and the user is
 * idle. Only one such screen opens at a time. Re-renders on every focus change, so call it in a component that renders
 * nothing.
 */
export function useAutoOpenScreen(isDue: boolean, open: () => void, {hasPriority = false}: AutoOpenOptions = {}) {
  const id = useId();
  const [priorityIds, setPriorityIds] = useAtom(priorityAtom);
  const [hasOpened, setHasOpened] = useState(false);
  const isBlocked = priorityIds.length > 0 && priorityIds[0] !== id;
  const {isOpen: canOpen} = useOpenWhenIdle(isDue && !hasOpened && !isBlocked);

  useEffect(() => {
    if (!hasPriority || hasOpened) return;
    setPriorityIds(ids => [...ids, id]);
    return () => setPriorityIds(ids => ids.filter(one => one !== id));
  }, [hasPriority, hasOpened, id, setPriorityIds]);

  const openScreen = useEffectEvent(() => {
    setHasOpened(true);
    open();
  });
  useEffect(() => {
    // oxlint-disable-next-line react/set-state-in-effect -- opening the screen lets the next one open
    if (canOpen) openScreen();
  }, [canOpen]);
}
