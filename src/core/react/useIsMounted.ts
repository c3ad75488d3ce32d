import {useCallback, useEffect, useRef} from 'react';

/** Tells what comes later whether the component is still there: `if (!isOpen()) return;` */
export function useIsMounted() {
  const isOpen = useRef(true);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);
  return useCallback(() => isOpen.current, []);
}
