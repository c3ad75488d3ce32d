import {audioSession} from '@/platform/audioSession';
import type {PlaybackStatus} from '@/platform/playback.types';

/** Whether each video and sound that is loaded plays now. */
const playingMedia = new Map<string, boolean>();
const isAnythingPlaying = () => [...playingMedia.values()].includes(true);

const logFailure = (change: Promise<void>) => void change.catch((error: unknown) => console.warn(error));

/**
 * Knows all that plays in the app. Other apps' sounds are lowered while something of ours plays, and left alone when the last
 * of ours has gone.
 */
export const mediaPlaybackManager = {
  onPlaybackStatusUpdate: ({id, status}: {id: string; status: PlaybackStatus}) => {
    if (!status.isLoaded) return;
    playingMedia.set(id, status.isPlaying);
    logFailure(audioSession.setMode({interruptionMode: isAnythingPlaying() ? 'duckOthers' : 'mixWithOthers'}));
  },
  onUnload: (id: string) => {
    playingMedia.delete(id);
    if (!isAnythingPlaying()) logFailure(audioSession.setActive(false));
  },
};
