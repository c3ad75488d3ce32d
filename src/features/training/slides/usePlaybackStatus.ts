/*
 * Condenses a video's status reports into three flags for rendering, and forwards each full report
 * to the shared playback registration.
 */
import {useEffect, useState} from 'react';

import type {PlaybackStatus} from '@/platform/playback.types';
import type {VideoHandle} from '@/platform/videoView.types';
import {useRegisteredVideo} from '@/shared/playback';

const NOT_LOADED = {isLoaded: false, isPlaying: false, isBuffering: false};

/** Re-renders only when one of the flags changes. */
export function usePlaybackStatus(video: VideoHandle | null, {isNear, isMuted}: {isNear: boolean; isMuted: boolean}) {
  const report = useRegisteredVideo({pause: () => video?.pause(), isMuted, isOpen: isNear});
  const [flags, setFlags] = useState(NOT_LOADED);
  useEffect(() => {
    if (!isNear) return;
    // Runs when the slide is no longer near, so the flags of its last video don't linger.
    return () => setFlags(NOT_LOADED);
  }, [isNear]);

  const onPlaybackStatusUpdate = (status: PlaybackStatus) => {
    report(status);
    const {isLoaded, isPlaying, isBuffering} = status.isLoaded ? status : NOT_LOADED;
    // Returning the old object lets React skip the render, for instance when only the position has
    // changed.
    setFlags(old =>
      old.isLoaded === isLoaded && old.isPlaying === isPlaying && old.isBuffering === isBuffering
        ? old
        : {isLoaded, isPlaying, isBuffering},
    );
  };
  return {...flags, onPlaybackStatusUpdate};
}
