import {useState} from 'react';

import type {LoadedStatus} from '@/platform/playback.types';

import type {LoadedPlayer} from './useAudioPlayer';

/** The position chosen by the user. Displayed until the player has caught up, or the slider would jump back. */
interface Seek {
  millis: number;
  /** The last status before the player reached the new position. */
  status?: LoadedStatus;
}

/** Call `dragTo` while dragging the slider and `seekTo` on release. */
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
    displayedMillis: isSeeking ? seek.millis : status.positionMillis,
    dragTo: (millis: number) => setSeek({millis}),
    seekTo: (millis: number) => void seekTo(millis),
  };
}
