import {useCallback, useEffect, useRef, useState} from 'react';

/**
 * Keeps an overlay drawn until it has left the screen. Call `leave` when its closing animation has ended: an overlay that
 * was opened again in the meantime stays.
 */
export function usePresence(isOpen: boolean, onGone?: () => void) {
  const [isDrawn, setIsDrawn] = useState(isOpen);
  if (isOpen && !isDrawn) setIsDrawn(true);
  const latest = useRef({isOpen, onGone});
  useEffect(() => {
    latest.current = {isOpen, onGone};
  });
  const leave = useCallback(() => {
    if (latest.current.isOpen) return;
    setIsDrawn(false);
    latest.current.onGone?.();
  }, []);
  return {isDrawn, leave};
}
