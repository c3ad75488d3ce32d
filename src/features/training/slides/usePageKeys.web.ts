import {useIsFocused} from '@react-navigation/native';
import {type RefObject, useEffect, useRef} from 'react';

interface PageKeysOptions {
  scroller: RefObject<unknown>;
  isNested: boolean;
  move: (step: 1 | -1) => boolean;
}

const STEPS: Record<string, 1 | -1 | undefined> = {ArrowRight: 1, ArrowLeft: -1};
/** What has a use of its own for the arrows. */
const TAKES_ARROWS = 'input, textarea, [role=slider]';

export function usePageKeys({scroller, isNested, move}: PageKeysOptions) {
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
