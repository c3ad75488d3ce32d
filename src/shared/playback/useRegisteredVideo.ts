import {useEffect, useId} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import type {PlaybackStatus} from '@/platform/playback.types';

import {mediaPlaybackManager} from './mediaPlaybackManager';

interface RegisteredVideo {
  /** Called when another source starts playing audibly. */
  pause: () => void;
  isMuted?: boolean;
  /** False while no video is mounted. */
  isOpen?: boolean;
}

/** Registers a `VideoView` with `mediaPlaybackManager`. Pass the returned function to its `onStatus`. */
export function useRegisteredVideo({pause, isMuted = false, isOpen = true}: RegisteredVideo) {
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
