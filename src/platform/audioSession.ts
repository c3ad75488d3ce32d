import {type AudioMode, setAudioModeAsync, setIsAudioActiveAsync} from 'expo-audio';

import {createQueue} from './createQueue';

// Always set all options, because omitted ones are reset to their defaults.
let mode: AudioMode = {
  playsInSilentMode: true,
  shouldPlayInBackground: true,
  allowsRecording: false,
  interruptionMode: 'duckOthers',
  shouldRouteThroughEarpiece: false,
};
let isActive = true;

/** Applies changes in the order of the calls. */
const enqueue = createQueue();

/** Controls how the app's sounds mix with those of other apps. */
export const audioSession = {
  /** Applies the initial mode. */
  start: (): Promise<void> => enqueue(() => setAudioModeAsync(mode)),
  /** `duckOthers` lowers the volume of other apps while ours plays sound. */
  setMode: async (change: Partial<Pick<AudioMode, 'interruptionMode' | 'allowsRecording'>>): Promise<void> => {
    const next = {...mode, ...change};
    if (next.interruptionMode === mode.interruptionMode && next.allowsRecording === mode.allowsRecording) return;
    mode = next;
    await enqueue(() => setAudioModeAsync(next));
  },
  /** An inactive session silences this app and restores the volume of other apps. */
  setActive: async (active: boolean): Promise<void> => {
    // Deactivating the session would stop the recording.
    if (!active && mode.allowsRecording) return;
    if (active === isActive) return enqueue(async () => undefined);
    isActive = active;
    await enqueue(() => setIsAudioActiveAsync(active));
  },
};
