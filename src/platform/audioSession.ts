import {type AudioMode, setAudioModeAsync, setIsAudioActiveAsync} from 'expo-audio';

import {createQueue} from './createQueue';

// The platform forgets what a change leaves out, so each one repeats the rest.
let mode: AudioMode = {
  playsInSilentMode: true,
  shouldPlayInBackground: true,
  allowsRecording: false,
  interruptionMode: 'duckOthers',
  shouldRouteThroughEarpiece: false,
};
let isActive = true;

/** Changes take effect in the order in which they were asked for. */
const inTurn = createQueue();

/** How the app's sounds share the phone with those of other apps. */
export const audioSession = {
  /** Puts the phone into the mode that the app starts in. */
  start: (): Promise<void> => inTurn(() => setAudioModeAsync(mode)),
  /** `duckOthers` lowers other apps' sounds while ours play. */
  setMode: async (change: Partial<Pick<AudioMode, 'interruptionMode' | 'allowsRecording'>>): Promise<void> => {
    const next = {...mode, ...change};
    if (next.interruptionMode === mode.interruptionMode && next.allowsRecording === mode.allowsRecording) return;
    mode = next;
    await inTurn(() => setAudioModeAsync(next));
  },
  /** While the session is off, no sound of ours plays and other apps are as loud as before. Ends when it is as asked. */
  setActive: async (active: boolean): Promise<void> => {
    // Ending the session would end the recording.
    if (!active && mode.allowsRecording) return;
    if (active === isActive) return inTurn(async () => undefined);
    isActive = active;
    await inTurn(() => setIsAudioActiveAsync(active));
  },
};
