import {useState} from 'react';

import type {LoadedStatus} from '@/platform/playback.types';

import type {LoadedPlayer} from './useAudioPlayer';

/** Where the user has moved the sound to. Until the player has followed, its own news would move the slider back. */
interface Seek {
  millis: number;
  /** What the player said last before it got there. */
  status?: LoadedStatus;
}

/** Moves a player's sound: `hold` while the finger is on its way, `seekTo` where it lets go. */
export function useSeek({sound, status}: Pick<LoadedPlayer, 'sound' | 'status'>) {
  const [seek, setSeek] = useState<Seek | null>(null);
  const isSeeking = seek !== null && (!seek.status || seek.status === status);
  const seekTo = async (millis: number) => {
    setSeek({millis});
    try {
      await sound.setPosition(millis);
      setSeek({millis, status});
    } catch (error) {
      console.warn(error);
      setSeek(null);
    }
  };
  return {
    shownMillis: isSeeking ? seek.millis : status.positionMillis,
    hold: (millis: number) => setSeek({millis}),
    seekTo: (millis: number) => void seekTo(millis),
  };
}
