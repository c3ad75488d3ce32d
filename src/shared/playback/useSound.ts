import {useEffect, useState} from 'react';

import type {PlaybackStatus} from '@/platform/playback.types';
import {createSound} from '@/platform/sound';
import type {LockScreenInfo, Sound, SoundSource} from '@/platform/sound.types';

type Address = string | Extract<SoundSource, number> | null;

interface LoadedSound {
  address: Address;
  attempt: number;
  sound: Sound | null;
  status: PlaybackStatus;
}

/**
 * The sound of an address, or of a file that comes with the app, for `usePlaybackManager` to play. It ends with the
 * component. Another `attempt` loads it anew after a failure. With `lockScreen` it plays on while the phone is locked.
 */
export function useSound(
  address: Address,
  attempt = 0,
  lockScreen?: LockScreenInfo,
): Pick<LoadedSound, 'sound' | 'status'> {
  const [loaded, setLoaded] = useState<LoadedSound>({address: null, attempt, sound: null, status: {isLoaded: false}});
  useEffect(() => {
    if (address === null) return;
    let isWanted = true;
    const creation = createSound(typeof address === 'number' ? address : {uri: address}, lockScreen);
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
    // oxlint-disable-next-line react/exhaustive-deps -- another title is no other sound
  }, [address, attempt]);
  return loaded.address === address && loaded.attempt === attempt ? loaded : {sound: null, status: {isLoaded: false}};
}
