import {createSound} from '@/platform/sound';
import type {LockScreenInfo, Sound, SoundSource} from '@/platform/sound.types';

export type UrlOrAsset = string | Extract<SoundSource, number>;

interface SharedSound {
  soundPromise: Promise<Sound>;
  /** Undefined while loading. */
  sound?: Sound;
  userCount: number;
}

/** Shared by URL: opening a message's menu renders its player a second time. */
const sounds = new Map<UrlOrAsset, SharedSound>();

function load(source: UrlOrAsset, lockScreen: LockScreenInfo | undefined) {
  const soundPromise = createSound(typeof source === 'number' ? source : {uri: source}, lockScreen);
  const shared: SharedSound = {soundPromise, userCount: 0};
  // Load a new sound on retry.
  const evict = () => {
    if (sounds.get(source) === shared) sounds.delete(source);
  };
  soundPromise.then(sound => {
    shared.sound = sound;
    sound.onStatus(status => {
      if (!status.isLoaded) evict();
    });
  }, evict);
  sounds.set(source, shared);
  return shared;
}

export const getLoadedSound = (source: UrlOrAsset) => sounds.get(source)?.sound;

/** Returns the shared sound of a URL. It is unloaded when its last user calls `release`. */
export function acquireSound(source: UrlOrAsset, lockScreen?: LockScreenInfo) {
  const shared = sounds.get(source) ?? load(source, lockScreen);
  shared.userCount++;
  const release = () => {
    if (--shared.userCount > 0) return;
    if (sounds.get(source) === shared) sounds.delete(source);
    shared.soundPromise.then(sound => sound.unload()).catch(() => undefined);
  };
  return {soundPromise: shared.soundPromise, release};
}
