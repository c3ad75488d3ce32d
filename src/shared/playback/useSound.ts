import {useEffect, useState} from 'react';

import type {PlaybackStatus} from '@/platform/playback.types';
import {createSound} from '@/platform/sound';
import type {Sound, SoundSource} from '@/platform/sound.types';

type Address = string | Extract<SoundSource, number> | null;

interface LoadedSound {
  address: Address;
  attempt: number;
  sound: Sound | null;
  status: PlaybackStatus;
}

/**
 * The sound of an address, or of a file that comes with the app, for `usePlaybackManager` to play. It ends with the
 * component. Another `attempt` loads it anew after a failure.
 */
export function useSound(address: Address, attempt = 0): Pick<LoadedSound, 'sound' | 'status'> {
  const [loaded, setLoaded] = useState<LoadedSound>({address: null, attempt, sound: null, status: {isLoaded: false}});
  useEffect(() => {
    if (address === null) return;
    let isWanted = true;
    const creation = createSound(typeof address === 'number' ? address : {uri: address});
    const tell = (sound: Sound | null, status: PlaybackStatus) =>
      isWanted && setLoaded({address, attempt, sound, status});
    creation.then(
      sound => {
        if (!isWanted) return;
        sound.onStatus(status => tell(sound, status));
        tell(sound, sound.getStatus());
      },
      (error: Error) => tell(null, {isLoaded: false, error: error.message}),
    );
    return () => {
      isWanted = false;
      creation.then(sound => sound.unload()).catch(() => undefined);
    };
  }, [address, attempt]);
  return loaded.address === address && loaded.attempt === attempt ? loaded : {sound: null, status: {isLoaded: false}};
}
