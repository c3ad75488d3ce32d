import {useState} from 'react';

import {useDelay} from '@/core/react/useDelay';

const HIDE_AFTER_MS = 3000;

/** The cast button shows at the start and after each touch of the video, then makes room. */
export function useShouldShowCastButton() {
  const [touchCount, setTouchCount] = useState(1);
  const isOver = useDelay(HIDE_AFTER_MS, touchCount);
  return {shouldShowCastButton: !isOver, onTouchVideoPlayer: () => setTouchCount(count => count + 1)};
}
