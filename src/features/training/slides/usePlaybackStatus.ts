import {useEffect, useState} from 'react';

import type {PlaybackStatus} from '@/platform/playback.types';
import type {VideoHandle} from '@/platform/videoView.types';
import {useRegisteredVideo} from '@/shared/playback';

const nothing = {isLoaded: false, isPlaying: false, isBuffering: false};

/** What the video does. It redraws nothing unless that has changed. */
export function usePlaybackStatus(video: VideoHandle | null, {isNear, isMuted}: {isNear: boolean; isMuted: boolean}) {
  const report = useRegisteredVideo({pause: () => video?.pause(), isMuted, isOpen: isNear});
  const [flags, setFlags] = useState(nothing);
  useEffect(() => {
    if (!isNear) return;
    return () => setFlags(nothing);
  }, [isNear]);

  const onPlaybackStatusUpdate = (status: PlaybackStatus) => {
    report(status);
    const {isLoaded, isPlaying, isBuffering} = status.isLoaded ? status : nothing;
    setFlags(old =>
      old.isLoaded === isLoaded && old.isPlaying === isPlaying && old.isBuffering === isBuffering
        ? old
        : {isLoaded, isPlaying, isBuffering},
    );
  };
  return {...flags, onPlaybackStatusUpdate};
}
