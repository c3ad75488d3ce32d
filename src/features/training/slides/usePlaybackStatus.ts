import {useEffect, useId, useState} from 'react';

import type {PlaybackStatus} from '@/platform/playback.types';
import {mediaPlaybackManager} from '@/shared/playback';

const nothing = {isLoaded: false, isPlaying: false, isBuffering: false};

/** What the video does. It redraws nothing unless that has changed. */
export function usePlaybackStatus(isNear: boolean) {
  const mediaId = useId();
  const [flags, setFlags] = useState(nothing);
  useEffect(() => {
    if (!isNear) return;
    return () => {
      mediaPlaybackManager.onUnload(mediaId);
      setFlags(nothing);
    };
  }, [isNear, mediaId]);

  const onPlaybackStatusUpdate = (status: PlaybackStatus) => {
    mediaPlaybackManager.onPlaybackStatusUpdate({id: mediaId, status});
    const {isLoaded, isPlaying, isBuffering} = status.isLoaded ? status : nothing;
    setFlags(old =>
      old.isLoaded === isLoaded && old.isPlaying === isPlaying && old.isBuffering === isBuffering
        ? old
        : {isLoaded, isPlaying, isBuffering},
    );
  };
  return {...flags, onPlaybackStatusUpdate};
}
