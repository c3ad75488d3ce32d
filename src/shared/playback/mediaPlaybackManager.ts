import {audioSession} from '@/platform/audioSession';
import {headphones} from '@/platform/headphones';
import type {PlaybackStatus} from '@/platform/playback.types';

interface Medium {
  /** Silences it when something else starts. */
  pause?: () => void;
  /** It may be heard together with the rest, and ends by itself: a bell. */
  mixesWithOthers?: boolean;
  /** Other apps are silent meanwhile: a phone gives the lock screen's controls to no other sound. */
  isAlone?: boolean;
}

interface KnownMedium extends Medium {
  isPlaying: boolean;
  /** It plays, and isn't muted. */
  isHeard: boolean;
}

/** All that can be heard or listens: sounds, videos and recordings. */
const media = new Map<string, KnownMedium>();
const getPlaying = () => [...media.values()].filter(({isPlaying}) => isPlaying);

function getInterruptionMode() {
  const playing = getPlaying();
  if (playing.some(({isAlone}) => isAlone)) return 'doNotMix';
  return playing.length > 0 ? 'duckOthers' : 'mixWithOthers';
}

const logFailure = (change: Promise<void>) => void change.catch((error: unknown) => console.warn(error));

/** One that seems to be silent may be waiting for the network, and go on in a moment: it is paused, too. */
function pauseRest(id?: string) {
  for (const [otherId, {pause, mixesWithOthers}] of media) if (otherId !== id && !mixesWithOthers) pause?.();
}

// What plays would go on for everybody to hear. A bell ends by itself, and a recording isn't heard.
headphones.onRemoved(() => {
  for (const {pause, mixesWithOthers} of getPlaying()) if (!mixesWithOthers) pause?.();
});

/**
 * Knows all that plays in the app. What starts with sound pauses the rest. Other apps' sounds are lowered while something of ours
 * plays, and left alone when the last of ours has gone.
 */
export const mediaPlaybackManager = {
  /** Makes something known before it starts. Without this it pauses the rest, and nothing can pause it. */
  register: (id: string, medium: Medium) => void media.set(id, {...medium, isPlaying: false, isHeard: false}),
  onPlaybackStatusUpdate: ({id, status, isMuted = false}: {id: string; status: PlaybackStatus; isMuted?: boolean}) => {
    if (!status.isLoaded) return;
    const {isPlaying} = status;
    const before = media.get(id);
    const isHeard = isPlaying && !isMuted;
    media.set(id, {...before, isPlaying, isHeard});
    if (isHeard && !before?.isHeard && !before?.mixesWithOthers) pauseRest(id);
    logFailure(audioSession.setMode({interruptionMode: getInterruptionMode()}));
  },
  onUnload: (id: string) => {
    media.delete(id);
    if (getPlaying().length === 0) logFailure(audioSession.setActive(false));
  },
  /** For what starts without a status of its own, such as a recording: pauses everything but `id`. */
  pauseRest,
};
