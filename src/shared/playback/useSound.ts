import {useEffect, useState} from 'react';

import type {PlaybackStatus} from '@/platform/playback.types';
import {createSound} from '@/platform/sound';
import type {Sound} from '@/platform/sound.types';

interface LoadedSound {
  uri: string | null;
  sound: Sound | null;
  status: PlaybackStatus;
}

/** The sound of an address with its status, for `usePlaybackManager` to play. It ends with the component. */
export function useSound(uri: string | null): Omit<LoadedSound, 'uri'> {
  const [loaded, setLoaded] = useState<LoadedSound>({uri: null, sound: null, status: {isLoaded: false}});
  useEffect(() => {
    if (!uri) return;
    let isWanted = true;
    const creation = createSound({uri});
    creation.then(
      sound => {
        if (!isWanted) return;
        const tell = (status: PlaybackStatus) => isWanted && setLoaded({uri, sound, status});
        sound.onStatus(tell);
        tell(sound.getStatus());
      },
      (error: Error) => isWanted && setLoaded({uri, sound: null, status: {isLoaded: false, error: error.message}}),
    );
    return () => {
      isWanted = false;
      creation.then(sound => sound.unload()).catch(() => undefined);
    };
  }, [uri]);
  return loaded.uri === uri ? loaded : {sound: null, status: {isLoaded: false}};
}
