import {useFocusEffect} from '@react-navigation/native';
import {useCallback} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';

import type {PageKeysOptions} from './usePageKeys.types';

const STEPS: Record<string, 1 | -1 | undefined> = {ArrowRight: 1, ArrowLeft: -1};
/** Elements that handle arrow keys themselves. */
const HANDLES_ARROWS = 'input, textarea, [role=slider]';

export function usePageKeys({scroller, isNested, move}: PageKeysOptions) {
  const press = useLatestCallback((event: KeyboardEvent) => {
    const step = STEPS[event.key];
    const pages = scroller.current as HTMLElement | null;
    if (!step || event.defaultPrevented || (event.target as HTMLElement).matches(HANDLES_ARROWS)) return;
    // The pages are off-screen or covered by a dialog.
    if (!pages || pages.closest('[inert]')) return;
    if (move(step)) event.preventDefault();
  });
  useFocusEffect(
    useCallback(() => {
      // Listens on the document, since the focused element may be gone. Inner pages use the capture phase to come
      // first.
      document.addEventListener('keydown', press, {capture: isNested});
      return () => document.removeEventListener('keydown', press, {capture: isNested});
    }, [press, isNested]),
  );
}
