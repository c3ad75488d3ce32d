import {audioSession} from '@/platform/audioSession';
import type {PlaybackStatus} from '@/platform/playback.types';

interface Media {
  isPlaying: boolean;
  /** Other apps are silent meanwhile: a phone gives the lock screen's controls to no other sound. */
  isAlone: boolean;
}

/** Each video and sound that is loaded. */
const loadedMedia = new Map<string, Media>();
const getPlaying = () => [...loadedMedia.values()].filter(({isPlaying}) => isPlaying);

function getInterruptionMode() {
  const playing = getPlaying();
  if (playing.some(({isAlone}) => isAlone)) return 'doNotMix';
  return playing.length > 0 ? 'duckOthers' : 'mixWithOthers';
}

const logFailure = (change: Promise<void>) => void change.catch((error: unknown) => console.warn(error));

/**
 * Knows all that plays in the app. Other apps' sounds are lowered while something of ours plays, and left alone when the last
 * of ours has gone.
 */
export const mediaPlaybackManager = {
  onPlaybackStatusUpdate: ({id, status, isAlone = false}: {id: string; status: PlaybackStatus; isAlone?: boolean}) => {
    if (!status.isLoaded) return;
    loadedMedia.set(id, {isPlaying: status.isPlaying, isAlone});
    logFailure(audioSession.setMode({interruptionMode: getInterruptionMode()}));
  },
  onUnload: (id: string) => {
    loadedMedia.delete(id);
    if (getPlaying().length === 0) logFailure(audioSession.setActive(false));
  },
};
