import type {Sound} from '@/platform/sound.types';

import {mediaPlaybackManager} from './mediaPlaybackManager';

const registered = new WeakSet<Sound>();
let count = 0;

/** Reports a sound to the registry until it is unloaded, so that the end of another one doesn't cut it off. */
export function registerSound(sound: Sound) {
  if (registered.has(sound)) return;
  registered.add(sound);
  const id = `sound${++count}`;
  const stopListening = sound.onStatus(status => {
    if (status.isLoaded) return mediaPlaybackManager.onPlaybackStatusUpdate({id, status});
    stopListening();
    mediaPlaybackManager.onUnload(id);
  });
}
