import {Asset} from 'expo-asset';

import {listenToStatus, playElement, statusOf, whenMeasured} from './mediaElement.web';
import type {Sound, SoundSource} from './sound.types';

export async function createSound(source: SoundSource): Promise<Sound> {
  const element = new Audio(typeof source === 'number' ? Asset.fromModule(source).uri : source.uri);
  await whenMeasured(element);
  const pause = async () => element.pause();
  const setPosition = async (millis: number) => {
    element.currentTime = millis / 1000;
  };
  return {
    play: () => playElement(element),
    pause,
    stop: async () => {
      await pause();
      await setPosition(0);
    },
    unload: async () => {
      await pause();
      element.removeAttribute('src');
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
