import {AudioModule, type RecordingOptions} from 'expo-audio';

import {audioSession} from './audioSession';
import type {SoundRecording} from './soundRecorder.types';

/** Starts to record with the microphone. Ask for its permission before. */
export async function recordSound(options: RecordingOptions): Promise<SoundRecording> {
  const endSession = () => audioSession.setMode({allowsRecording: false});
  await audioSession.setMode({allowsRecording: true});
  try {
    await audioSession.setActive(true);
    const recorder = new AudioModule.AudioRecorder(options);
    // The recorder itself overlooks the options of one platform alone, the file's format among them; this call knows them.
    await recorder.prepareToRecordAsync(options);
    recorder.record();
    return {
      getStatus: () => recorder.getStatus(),
      stop: async () => {
        try {
          await recorder.stop();
        } catch (error) {
          // What was recorded until then is in the file.
          if (!recorder.uri) throw error;
          console.warn(error);
        } finally {
          await endSession();
        }
        if (!recorder.uri) throw new Error('The recording left no file');
        return recorder.uri;
      },
    };
  } catch (error) {
    await endSession();
    throw error;
  }
}
