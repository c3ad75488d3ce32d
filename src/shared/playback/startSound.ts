import type {Sound} from '@/platform/sound.types';

import {mediaPlaybackManager} from './mediaPlaybackManager';

const ids = new WeakMap<Sound, string>();
let count = 0;

/** Reports a sound to the registry until it is unloaded. */
function register(sound: Sound) {
  const id = `sound${++count}`;
  const isAlone = sound.isOnLockScreen;
  ids.set(sound, id);
  const stopListening = sound.onStatus(status => {
    if (status.isLoaded) return mediaPlaybackManager.onPlaybackStatusUpdate({id, status, isAlone});
    stopListening();
    ids.delete(sound);
    mediaPlaybackManager.onUnload(id);
  });
  return id;
}

/** Plays a sound that the registry knows of before the first note: the end of another one must not cut it off. */
export async function startSound(sound: Sound) {
  const status = sound.getStatus();
  if (!status.isLoaded) throw new Error('The sound is not loaded');
  const id = ids.get(sound) ?? register(sound);
  mediaPlaybackManager.onPlaybackStatusUpdate({
    id,
    status: {...status, isPlaying: true},
    isAlone: sound.isOnLockScreen,
  });
  await sound.play();
}
