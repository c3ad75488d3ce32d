import type {Sound} from '@/platform/sound.types';

import {mediaPlaybackManager} from './mediaPlaybackManager';

const ids = new WeakMap<Sound, string>();
let count = 0;

/** Reports a sound to the registry until it is unloaded. */
function register(sound: Sound, mixesWithOthers: boolean) {
  const id = `sound${++count}`;
  const pause = () => void sound.pause().catch((error: unknown) => console.warn(error));
  ids.set(sound, id);
  mediaPlaybackManager.register(id, {pause, mixesWithOthers, isAlone: sound.isOnLockScreen});
  const stopListening = sound.onStatus(status => {
    if (status.isLoaded) return mediaPlaybackManager.onPlaybackStatusUpdate({id, status});
    stopListening();
    ids.delete(sound);
    mediaPlaybackManager.onUnload(id);
  });
  return id;
}

/**
 * Plays a sound that the registry knows of before the first note: the end of another one must not cut it off. A bell `mixesWithOthers`
 * what plays; all else pauses it.
 */
export async function startSound(sound: Sound, {mixesWithOthers = false} = {}) {
  const status = sound.getStatus();
  if (!status.isLoaded) throw new Error('The sound is not loaded');
  const id = ids.get(sound) ?? register(sound, mixesWithOthers);
  mediaPlaybackManager.onPlaybackStatusUpdate({id, status: {...status, isPlaying: true}});
  await sound.play();
}
