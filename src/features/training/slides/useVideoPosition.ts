import {useEffect, useState} from 'react';

import type {VideoHandle} from '@/platform/videoView.types';

const READ_EVERY_MS = 300;

/** Where a video stands and how long it is, in milliseconds; 0 until that is known. Nobody is told while it is `held`. */
export function useVideoPosition(video: VideoHandle | null, isHeld: boolean) {
  const [position, setPosition] = useState(0);
  const [duration, setDuration] = useState(0);
  useEffect(() => {
    if (!video || isHeld) return;
    const read = () => {
      const status = video.getStatus();
      setPosition(status.isLoaded ? status.positionMillis : 0);
      if (status.isLoaded) setDuration(status.durationMillis ?? 0);
    };
    read();
    const timer = setInterval(read, READ_EVERY_MS);
    return () => clearInterval(timer);
  }, [video, isHeld]);
  return {position, duration, setPosition};
}
