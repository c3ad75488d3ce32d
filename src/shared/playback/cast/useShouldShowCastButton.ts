import {useCallback, useEffect, useRef, useState} from 'react';

const HIDE_AFTER_MS = 3000;

/** The cast button shows at the start and after each touch of the video, then makes room. */
export function useShouldShowCastButton() {
  const [shouldShowCastButton, setShouldShowCastButton] = useState(true);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const hideAfterTimeout = useCallback(() => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setShouldShowCastButton(false), HIDE_AFTER_MS);
  }, []);
  useEffect(() => {
    hideAfterTimeout();
    return () => clearTimeout(timer.current);
  }, [hideAfterTimeout]);

  const onTouchVideoPlayer = useCallback(() => {
    setShouldShowCastButton(true);
    hideAfterTimeout();
  }, [hideAfterTimeout]);

  return {shouldShowCastButton, onTouchVideoPlayer};
}
