import {AudioModule, type RecordingOptions} from 'expo-audio';

import {audioSession} from './audioSession';
import type {SoundRecording} from './soundRecorder.types';

/** Starts to record with the microphone. Ask for its permission before, and let the audio session allow recording. */
export async function recordSound(options: RecordingOptions): Promise<SoundRecording> {
  await audioSession.setActive(true);
  const recorder = new AudioModule.AudioRecorder(options);
  await recorder.prepareToRecordAsync();
  recorder.record();
  return {
    getStatus: () => recorder.getStatus(),
    stop: async () => {
      await recorder.stop();
      if (!recorder.uri) throw new Error('The recording left no file');
      return recorder.uri;
    },
  };
}
