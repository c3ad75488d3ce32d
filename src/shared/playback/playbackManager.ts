import type {LoadedStatus} from '@/platform/playback.types';
import type {Sound} from '@/platform/sound.types';

import {startSound} from './startSound';

let currentSound: Sound | undefined;
/** The last one that was played here. A bell may have become current since, and ended. */
let playedSound: Sound | undefined;
/** The last sound that was asked to play: a slower request before it has lost its turn. */
let wantedSound: Sound | undefined;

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
  /** Pauses whatever can be heard now. A sound that has played to its end starts again. */
  play: async (sound: Sound) => {
    const previous = currentSound;
    currentSound = playedSound = wantedSound = sound;
    try {
      // Also a bell, which nothing else interrupts.
      if (previous !== sound) await pauseSound(previous);
      if (wantedSound !== sound) return;
      const status = sound.getStatus();
      if (status.isLoaded && isAtEnd(status)) await sound.setPosition(0);
      await startSound(sound);
    } catch (error) {
      console.warn(error);
    }
  },
  pause: async () => {
    wantedSound = undefined;
    await pauseSound(currentSound?.getStatus().isLoaded ? currentSound : playedSound);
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

/** Plays one sound at a time across the app. Nothing here fails towards the caller. */
export const usePlaybackManager = () => playbackManager;
