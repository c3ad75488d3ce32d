import {useIsFocused} from '@react-navigation/native';
import {useEffect, useLayoutEffect, useRef} from 'react';

import type {PageKeysOptions} from './usePageKeys.types';

const STEPS: Record<string, 1 | -1 | undefined> = {ArrowRight: 1, ArrowLeft: -1};
/** What has a use of its own for the arrows. */
const TAKES_ARROWS = 'input, textarea, [role=slider]';

export function usePageKeys({scroller, isNested, page, isMoving, move}: PageKeysOptions) {
  useFocusOnPage({scroller, page, isMoving});
  const isFocused = useIsFocused();
  const latestMove = useRef(move);
  useEffect(() => {
    latestMove.current = move;
  });
  useEffect(() => {
    if (!isFocused) return;
    const listening = new AbortController();
    const press = (event: KeyboardEvent) => {
      const step = STEPS[event.key];
      const pages = scroller.current as HTMLElement | null;
      if (!step || event.defaultPrevented || (event.target as HTMLElement).matches(TAKES_ARROWS)) return;
      // On another page, or under an open dialog
      if (!pages || pages.closest('[inert]')) return;
      if (latestMove.current(step)) event.preventDefault();
    };
    // Wherever the focus is: what was pressed last may be gone. The inner pages come first, as they listen on the way down.
    document.addEventListener('keydown', press, {capture: isNested, signal: listening.signal});
    return () => listening.abort();
  }, [isFocused, isNested, scroller]);
}

/** The page that goes takes the focus with it, from the button that has moved it. The one that comes gets it. */
function useFocusOnPage({scroller, page, isMoving}: Pick<PageKeysOptions, 'scroller' | 'page' | 'isMoving'>) {
  const isTaken = useRef(false);
  useLayoutEffect(() => {
    const pages = scroller.current as HTMLElement | null;
    // The browser takes it from there a moment later.
    const gone = document.activeElement?.closest('[inert]');
    if (gone && pages?.contains(gone)) isTaken.current = true;
    if (isMoving || !isTaken.current) return;
    isTaken.current = false;
    const shown = pages?.querySelector<HTMLElement>(':scope > * > :not([inert])');
    if (!shown) return;
    shown.tabIndex = -1;
    shown.style.outline = 'none';
    shown.focus({preventScroll: true});
  }, [scroller, page, isMoving]);
}
