import {audioSession} from '@/platform/audioSession';
import {headphones} from '@/platform/headphones';
import type {PlaybackStatus} from '@/platform/playback.types';

interface AudioSource {
  /** Called when another source starts playing audibly. */
  pause?: () => void;
  /** Neither pauses other sources nor is paused by them. For short sounds such as a timer bell. */
  mixesWithOthers?: boolean;
  /** Silences other apps. Phones require this for lock screen controls. */
  isExclusive?: boolean;
}

interface RegisteredSource extends AudioSource {
  isPlaying: boolean;
  /** Playing and not muted. */
  isAudible: boolean;
}

/** All sounds, videos and recordings in the app. */
const sources = new Map<string, RegisteredSource>();
const getPlayingSources = () => [...sources.values()].filter(({isPlaying}) => isPlaying);

function getInterruptionMode() {
  const playing = getPlayingSources();
  if (playing.some(({isExclusive}) => isExclusive)) return 'doNotMix';
  return playing.length > 0 ? 'duckOthers' : 'mixWithOthers';
}

const logFailure = (change: Promise<void>) => void change.catch((error: unknown) => console.warn(error));

/** Pause silent sources too: they may only be buffering. */
function pauseOthers(id?: string) {
  for (const [otherId, {pause, mixesWithOthers}] of sources) if (otherId !== id && !mixesWithOthers) pause?.();
}

// Don't continue on the loudspeaker. Bells are short, and recordings aren't audible.
headphones.onRemoved(() => {
  for (const {pause, mixesWithOthers} of getPlayingSources()) if (!mixesWithOthers) pause?.();
});

/**
 * Coordinates playback across the app. A source that starts with sound pauses the others. Other apps are ducked while
 * something plays here.
 */
export const mediaPlaybackManager = {
  /** Register a source before it starts. Otherwise it can't be paused by others. */
  register: (id: string, source: AudioSource) => void sources.set(id, {...source, isPlaying: false, isAudible: false}),
  onPlaybackStatusUpdate: ({id, status, isMuted = false}: {id: string; status: PlaybackStatus; isMuted?: boolean}) => {
    if (!status.isLoaded) return;
    const {isPlaying} = status;
    const before = sources.get(id);
    const isAudible = isPlaying && !isMuted;
    sources.set(id, {...before, isPlaying, isAudible});
    if (isAudible && !before?.isAudible && !before?.mixesWithOthers) pauseOthers(id);
    logFailure(audioSession.setMode({interruptionMode: getInterruptionMode()}));
  },
  onUnload: (id: string) => {
    sources.delete(id);
    if (getPlayingSources().length === 0) logFailure(audioSession.setActive(false));
  },
  /** Pauses everything except `id`. For sources without a playback status, such as recordings. */
  pauseOthers,
};
