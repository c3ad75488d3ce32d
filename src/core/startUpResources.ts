import {audioSession} from '@/platform/audioSession';
import {crashReports} from '@/platform/crashReports';

export {loadFonts} from '@/platform/fonts';

/** How the app's sounds behave beside those of others. Never fails. */
export async function setAudioMode() {
  try {
    await audioSession.start();
  } catch (error) {
    crashReports.captureException(error, {extra: {context: 'SetAudioMode'}});
  }
}
