import {AudioModule, type RecordingOptions} from 'expo-audio';

import {audioSession} from './audioSession';
import type {SoundRecording} from './soundRecorder.types';

/** Request microphone permission first. */
export async function recordSound(options: RecordingOptions): Promise<SoundRecording> {
  const endSession = () => audioSession.setMode({allowsRecording: false});
  await audioSession.setMode({allowsRecording: true});
  try {
    await audioSession.setActive(true);
    const recorder = new AudioModule.AudioRecorder(options);
    // The constructor ignores platform-specific options such as the file format, so pass them again here.
    await recorder.prepareToRecordAsync(options);
    recorder.record();
    return {
      getStatus: () => recorder.getStatus(),
      stop: async () => {
        try {
          await recorder.stop();
        } catch (error) {
          // The file still contains what was recorded until the error.
          if (!recorder.uri) throw error;
          console.warn(error);
        } finally {
          await endSession();
        }
        if (!recorder.uri) throw new Error('The recording produced no file');
        return recorder.uri;
      },
    };
  } catch (error) {
    await endSession();
    throw error;
  }
}
