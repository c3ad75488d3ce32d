import {useEffect, useState} from 'react';

import type {PlaybackStatus} from '@/platform/playback.types';
import type {LockScreenInfo, Sound} from '@/platform/sound.types';

import {acquireSound, getLoadedSound, type UrlOrAsset} from './sharedSounds';

interface LoadedSound {
  source: UrlOrAsset | null;
  attempt: number;
  sound: Sound | null;
  status: PlaybackStatus;
}

function getLoaded(source: UrlOrAsset | null, attempt: number): LoadedSound {
  const sound = (source !== null && getLoadedSound(source)) || null;
  return {source, attempt, sound, status: sound?.getStatus() ?? {isLoaded: false}};
}

/**
 * Loads a sound from a URL or asset, for `usePlaybackManager` to play. It is unloaded with the last component that uses
 * it. Increment `attempt` to reload it after a failure. With `lockScreen` it keeps playing while the phone is locked.
 */
export function useSound(
  source: UrlOrAsset | null,
  attempt = 0,
  lockScreen?: LockScreenInfo,
): Pick<LoadedSound, 'sound' | 'status'> {
  const [loaded, setLoaded] = useState(() => getLoaded(source, attempt));
  useEffect(() => {
    if (source === null) return;
    let isActive = true;
    let stopListening = () => {};
    const {soundPromise, release} = acquireSound(source, lockScreen);
    const update = (sound: Sound | null, status: PlaybackStatus) =>
      isActive && setLoaded({source, attempt, sound, status});
    soundPromise.then(
      sound => {
        if (!isActive) return;
        stopListening = sound.onStatus(status => update(sound, status));
        update(sound, sound.getStatus());
      },
      (error: Error) => update(null, {isLoaded: false, error: error.message}),
    );
    return () => {
      isActive = false;
      stopListening();
      release();
    };
    // oxlint-disable-next-line react/exhaustive-deps -- a new lock screen title doesn't require reloading
  }, [source, attempt]);
  return loaded.source === source && loaded.attempt === attempt ? loaded : {sound: null, status: {isLoaded: false}};
}
