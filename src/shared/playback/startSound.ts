import type {Sound} from '@/platform/sound.types';

import {mediaPlaybackManager} from './mediaPlaybackManager';

const ids = new WeakMap<Sound, string>();
let count = 0;

function register(sound: Sound, mixesWithOthers: boolean) {
  const id = `sound${++count}`;
  const pause = () => void sound.pause().catch((error: unknown) => console.warn(error));
  ids.set(sound, id);
  mediaPlaybackManager.register(id, {pause, mixesWithOthers, isExclusive: sound.isOnLockScreen});
  const stopListening = sound.onStatus(status => {
    if (status.isLoaded) return mediaPlaybackManager.onPlaybackStatusUpdate({id, status});
    stopListening();
    ids.delete(sound);
    mediaPlaybackManager.onUnload(id);
  });
  return id;
}

/**
 * Registers the sound before playing it, so that the end of another sound can't deactivate the audio session. Pauses
 * all other sounds unless `mixesWithOthers` is set.
 */
export async function startSound(sound: Sound, {mixesWithOthers = false} = {}) {
  const status = sound.getStatus();
  if (!status.isLoaded) throw new Error('The sound is not loaded');
  const id = ids.get(sound) ?? register(sound, mixesWithOthers);
  mediaPlaybackManager.onPlaybackStatusUpdate({id, status: {...status, isPlaying: true}});
  await sound.play();
}
