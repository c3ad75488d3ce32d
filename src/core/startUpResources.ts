import {loadAsync} from 'expo-font';

import {audioSession} from '@/platform/audioSession';
import {crashReports} from '@/platform/crashReports';
import {fonts} from '@/platform/fonts';

export const loadFonts = () => loadAsync(fonts);

/** How the app's sounds behave beside those of others. Never fails. */
export async function setAudioMode() {
  try {
    await audioSession.start();
  } catch (error) {
    crashReports.captureException(error, {extra: {context: 'SetAudioMode'}});
  }
}
