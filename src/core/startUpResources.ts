import {setAudioModeAsync} from 'expo-audio';
import {loadAsync} from 'expo-font';

import {crashReports} from '@/platform/crashReports';
import {fonts} from '@/platform/fonts';

export const loadFonts = () => loadAsync(fonts);

/** How the app's sounds behave beside those of others. Never fails. */
export async function setAudioMode() {
  try {
    await setAudioModeAsync({
      playsInSilentMode: true,
      shouldPlayInBackground: true,
      allowsRecording: false,
      interruptionMode: 'duckOthers',
      shouldRouteThroughEarpiece: false,
    });
  } catch (error) {
    crashReports.captureException(error, {extra: {context: 'SetAudioMode'}});
  }
}
