import type {LoadedStatus} from '@/platform/playback.types';
import type {Sound} from '@/platform/sound.types';

import {registerSound} from './registerSound';

let currentSound: Sound | undefined;
/** The last sound that was asked to play: a slower request before it has lost its turn. */
let wantedSound: Sound | undefined;

export const setCurrentSound = (sound: Sound) => {
  currentSound = sound;
};

const isAtEnd = ({positionMillis, durationMillis, playableDurationMillis = durationMillis}: LoadedStatus) =>
  positionMillis > 0 && positionMillis === playableDurationMillis;

async function pauseSound(sound: Sound) {
  try {
    const status = sound.getStatus();
    if (status.isLoaded && status.isPlaying) await sound.pause();
  } catch (error) {
    console.warn(error);
  }
}

export const playbackManager = {
  /** Pauses the sound that plays now. A sound that has played to its end starts again. */
  play: async (sound: Sound) => {
    const previous = currentSound;
    currentSound = wantedSound = sound;
    try {
      registerSound(sound);
      if (previous && previous !== sound) await pauseSound(previous);
      if (wantedSound !== sound) return;
      const status = sound.getStatus();
      if (previous === sound && status.isLoaded && isAtEnd(status)) await sound.setPosition(0);
      await sound.play();
    } catch (error) {
      console.warn(error);
    }
  },
  pause: async () => {
    wantedSound = undefined;
    if (currentSound) await pauseSound(currentSound);
  },
  stopAndUnload: async () => {
    try {
      if (!currentSound?.getStatus().isLoaded) return;
      await currentSound.stop();
      await currentSound.unload();
    } catch (error) {
      console.warn(error);
    }
  },
};

/** Plays one sound at a time across the app. Nothing here fails towards the caller. */
export const usePlaybackManager = () => playbackManager;
