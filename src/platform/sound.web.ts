/*
 * Plays one sound in the browser through an audio element that the methods of the returned object
 * share. Creation waits for `whenMeasured`, so callers get the sound only after that promise
 * resolves, and a rejection rejects `createSound` too. Status and playback go through the same
 * helpers as the web video view.
 */
import {Asset} from 'expo-asset';

import {listenToStatus, playElement, statusOf, whenMeasured} from './mediaElement.web';
import type {LockScreenInfo, Sound, SoundSource} from './sound.types';

/** A browser shows controls of its own for every longer sound. They only lack its name. */
function nameOnLockScreen({title, pictureUrl}: LockScreenInfo) {
  const artwork = pictureUrl ? [{src: pictureUrl}] : [];
  // The page has a single `mediaSession`, so this replaces the name that another sound has set.
  // Browsers without the API skip it.
  if ('mediaSession' in navigator) navigator.mediaSession.metadata = new MediaMetadata({title, artwork});
}

export async function createSound(source: SoundSource, lockScreen?: LockScreenInfo): Promise<Sound> {
  const element = new Audio(typeof source === 'number' ? Asset.fromModule(source).uri : source.uri);
  await whenMeasured(element);
  const pause = async () => element.pause();
  const setPosition = async (millis: number) => {
    // Media elements count in seconds: 1500 ms becomes 1.5.
    element.currentTime = millis / 1000;
  };
  return {
    isOnLockScreen: lockScreen !== undefined,
    play: () => {
      // Set at each start rather than at creation, so that the name belongs to the sound played
      // last.
      if (lockScreen) nameOnLockScreen(lockScreen);
      return playElement(element);
    },
    pause,
    stop: async () => {
      await pause();
      await setPosition(0);
    },
    unload: async () => {
      await pause();
      element.removeAttribute('src');
      // Removing `src` alone doesn't drop the loaded media. `load` makes the element notice that
      // its source is gone.
      element.load();
    },
    setPosition,
    setRate: async rate => {
      element.playbackRate = rate;
    },
    getStatus: () => statusOf(element),
    onStatus: listener => listenToStatus(element, listener),
  };
}
