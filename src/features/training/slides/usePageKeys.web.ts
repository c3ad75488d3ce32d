import {useFocusEffect} from '@react-navigation/native';
import {useCallback} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';

import type {PageKeysOptions} from './usePageKeys.types';

const STEPS: Record<string, 1 | -1 | undefined> = {ArrowRight: 1, ArrowLeft: -1};
/** What has a use of its own for the arrows. */
const TAKES_ARROWS = 'input, textarea, [role=slider]';

export function usePageKeys({scroller, isNested, move}: PageKeysOptions) {
  const press = useLatestCallback((event: KeyboardEvent) => {
    const step = STEPS[event.key];
    const pages = scroller.current as HTMLElement | null;
    if (!step || event.defaultPrevented || (event.target as HTMLElement).matches(TAKES_ARROWS)) return;
    // On another page, or under an open dialog
    if (!pages || pages.closest('[inert]')) return;
    if (move(step)) event.preventDefault();
  });
  useFocusEffect(
    useCallback(() => {
      // Wherever the focus is: what was pressed last may be gone. The inner pages come first, as they listen on the way down.
      document.addEventListener('keydown', press, {capture: isNested});
      return () => document.removeEventListener('keydown', press, {capture: isNested});
    }, [press, isNested]),
  );
}
