import {useEffect, useState} from 'react';

import type {PlaybackStatus} from '@/platform/playback.types';
import type {LockScreenInfo, Sound} from '@/platform/sound.types';

import {acquireSound, getLoadedSound, type SoundAddress} from './sharedSounds';

interface LoadedSound {
  address: SoundAddress | null;
  attempt: number;
  sound: Sound | null;
  status: PlaybackStatus;
}

function getLoaded(address: SoundAddress | null, attempt: number): LoadedSound {
  const sound = (address !== null && getLoadedSound(address)) || null;
  return {address, attempt, sound, status: sound?.getStatus() ?? {isLoaded: false}};
}

/**
 * The sound of an address, or of a file that comes with the app, for `usePlaybackManager` to play. It ends with the last
 * component that has it. Another `attempt` loads it anew after a failure. With `lockScreen` it plays on while the phone is locked.
 */
export function useSound(
  address: SoundAddress | null,
  attempt = 0,
  lockScreen?: LockScreenInfo,
): Pick<LoadedSound, 'sound' | 'status'> {
  const [loaded, setLoaded] = useState(() => getLoaded(address, attempt));
  useEffect(() => {
    if (address === null) return;
    let isWanted = true;
    let stopListening = () => {};
    const {creation, restoreToDraft} = acquireSound(address, lockScreen);
    const tell = (sound: Sound | null, status: PlaybackStatus) =>
      isWanted && setLoaded({address, attempt, sound, status});
    creation.then(
      sound => {
        if (!isWanted) return;
        stopListening = sound.onStatus(status => tell(sound, status));
        tell(sound, sound.getStatus());
      },
      (error: Error) => tell(null, {isLoaded: false, error: error.message}),
    );
    return () => {
      isWanted = false;
      stopListening();
      restoreToDraft();
    };
    // oxlint-disable-next-line react/exhaustive-deps -- another title is no other sound
  }, [address, attempt]);
  return loaded.address === address && loaded.attempt === attempt ? loaded : {sound: null, status: {isLoaded: false}};
}
