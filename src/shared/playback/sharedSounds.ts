import {createSound} from '@/platform/sound';
import type {LockScreenInfo, Sound, SoundSource} from '@/platform/sound.types';

export type SoundAddress = string | Extract<SoundSource, number>;

interface SharedSound {
  creation: Promise<Sound>;
  /** Once it is loaded. */
  sound?: Sound;
  userCount: number;
}

/** What is on the screen twice is one sound: an entry whose menu is open is drawn a second time. */
const sounds = new Map<SoundAddress, SharedSound>();

function load(address: SoundAddress, lockScreen: LockScreenInfo | undefined) {
  const creation = createSound(typeof address === 'number' ? address : {uri: address}, lockScreen);
  const shared: SharedSound = {creation, userCount: 0};
  // Whoever tries again gets another one.
  const forget = () => {
    if (sounds.get(address) === shared) sounds.delete(address);
  };
  creation.then(sound => {
    shared.sound = sound;
    sound.onStatus(status => {
      if (!status.isLoaded) forget();
    });
  }, forget);
  sounds.set(address, shared);
  return shared;
}

export const getLoadedSound = (address: SoundAddress) => sounds.get(address)?.sound;

/** The sound of an address, and what gives it back: it ends with its last user, also while it still loads. */
export function acquireSound(address: SoundAddress, lockScreen?: LockScreenInfo) {
  const shared = sounds.get(address) ?? load(address, lockScreen);
  shared.userCount++;
  const restoreToDraft = () => {
    if (--shared.userCount > 0) return;
    if (sounds.get(address) === shared) sounds.delete(address);
    shared.creation.then(sound => sound.unload()).catch(() => undefined);
  };
  return {creation: shared.creation, restoreToDraft};
}
