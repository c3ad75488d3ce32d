import {useState} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';

/**
 * Keeps an overlay drawn until it has left the screen. Call `leave` when its closing animation has ended: an overlay that
 * was opened again in the meantime stays.
 */
export function usePresence(isOpen: boolean, onGone?: () => void) {
  const [isDrawn, setIsDrawn] = useState(isOpen);
  if (isOpen && !isDrawn) setIsDrawn(true);
  const leave = useLatestCallback(() => {
    if (isOpen) return;
    setIsDrawn(false);
    onGone?.();
  });
  return {isDrawn, leave};
}
