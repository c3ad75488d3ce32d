import {useState} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';

/**
 * Keeps rendering an overlay while it closes. Call `unmount` after its closing animation; it does nothing if the overlay
 * was opened again.
 */
export function usePresence(isOpen: boolean, onUnmount?: () => void) {
  const [isRendered, setIsRendered] = useState(isOpen);
  if (isOpen && !isRendered) setIsRendered(true);
  const unmount = useLatestCallback(() => {
    if (isOpen) return;
    setIsRendered(false);
    onUnmount?.();
  });
  return {isRendered, unmount};
}
