import {useEffect, useId} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import type {PlaybackStatus} from '@/platform/playback.types';

import {mediaPlaybackManager} from './mediaPlaybackManager';

interface VideoInUse {
  /** Called when something else starts with sound. */
  pause: () => void;
  isMuted?: boolean;
  /** False while there is no video to play. */
  isOpen?: boolean;
}

/** Makes a `VideoView` one of those that never sound together. Gives what takes every status of it. */
export function useRegisteredVideo({pause, isMuted = false, isOpen = true}: VideoInUse) {
  const id = useId();
  const pauseIfHeard = useLatestCallback(() => {
    if (!isMuted) pause();
  });
  useEffect(() => {
    if (!isOpen) return;
    mediaPlaybackManager.register(id, {pause: pauseIfHeard});
    return () => mediaPlaybackManager.onUnload(id);
  }, [id, isOpen, pauseIfHeard]);
  return (status: PlaybackStatus) => mediaPlaybackManager.onPlaybackStatusUpdate({id, status, isMuted});
}
