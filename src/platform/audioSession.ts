import {type AudioMode, setAudioModeAsync, setIsAudioActiveAsync} from 'expo-audio';

// The platform forgets what a change leaves out, so each one repeats the rest.
let mode: AudioMode = {
  playsInSilentMode: true,
  shouldPlayInBackground: true,
  allowsRecording: false,
  interruptionMode: 'duckOthers',
  shouldRouteThroughEarpiece: false,
};
let isActive = true;

/** How the app's sounds share the phone with those of other apps. */
export const audioSession = {
  /** `duckOthers` lowers other apps' sounds while ours play. */
  setMode: async (change: Partial<Pick<AudioMode, 'interruptionMode' | 'allowsRecording'>>): Promise<void> => {
    const next = {...mode, ...change};
    if (next.interruptionMode === mode.interruptionMode && next.allowsRecording === mode.allowsRecording) return;
    mode = next;
    await setAudioModeAsync(next);
  },
  /** While the session is off, no sound of ours plays and other apps are as loud as before. */
  setActive: async (active: boolean): Promise<void> => {
    // Ending the session would end the recording.
    if (active === isActive || (!active && mode.allowsRecording)) return;
    isActive = active;
    await setIsAudioActiveAsync(active);
  },
};
