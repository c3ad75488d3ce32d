import type {LoadedStatus} from '@/platform/playback.types';
import type {Sound} from '@/platform/sound.types';

import {startSound} from './startSound';

let currentSound: Sound | undefined;
/** The last sound started by `play`. Unlike `currentSound`, never a bell. */
let lastPlayedSound: Sound | undefined;
/** The last requested sound. Earlier requests that are still pending must not start. */
let requestedSound: Sound | undefined;

export const setCurrentSound = (sound: Sound) => {
  currentSound = sound;
};

const isAtEnd = ({positionMillis, durationMillis}: LoadedStatus) =>
  positionMillis > 0 && positionMillis === durationMillis;

async function pauseSound(sound: Sound | undefined) {
  try {
    const status = sound?.getStatus();
    if (status?.isLoaded && status.isPlaying) await sound?.pause();
  } catch (error) {
    console.warn(error);
  }
}

export const playbackManager = {
  /** Pauses the current sound. Restarts `sound` if it has finished. */
  play: async (sound: Sound) => {
    const previous = currentSound;
    currentSound = lastPlayedSound = requestedSound = sound;
    try {
      // Pauses bells too, which `mediaPlaybackManager` doesn't.
      if (previous !== sound) await pauseSound(previous);
      if (requestedSound !== sound) return;
      const status = sound.getStatus();
      if (status.isLoaded && isAtEnd(status)) await sound.setPosition(0);
      await startSound(sound);
    } catch (error) {
      console.warn(error);
    }
  },
  pause: async () => {
    requestedSound = undefined;
    await pauseSound(currentSound?.getStatus().isLoaded ? currentSound : lastPlayedSound);
  },
  stopAndUnload: async () => {
    try {
      if (!currentSound?.getStatus().isLoaded) return;
      await currentSound.pause();
      await currentSound.unload();
    } catch (error) {
      console.warn(error);
    }
  },
};

/** Plays one sound at a time across the app. Its functions never throw. */
export const usePlaybackManager = () => playbackManager;
