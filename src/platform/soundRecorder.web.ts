/*
 * Records the microphone in the browser. `recordSound` asks for the stream and starts recording at
 * once, and `stop` ends the recording, waits for its file and then stops the stream.
 */
import type {RecordingOptions} from 'expo-audio';

import {recordStream, stopStream} from './recording.web';
import type {SoundRecording} from './soundRecorder.types';

/** Ignores the options, because the browser decides about the format. */
export async function recordSound(_options: RecordingOptions): Promise<SoundRecording> {
  const stream = await navigator.mediaDevices.getUserMedia({audio: true});
  const recording = recordStream(stream, 'audio');
  // Taken after `getUserMedia` resolves, so the time that the user needs to answer the permission
  // prompt doesn't count.
  const startedAt = performance.now();
  return {
    getStatus: () => ({
      isRecording: recording.isRecording(),
      durationMillis: Math.round(performance.now() - startedAt),
    }),
    stop: async () => {
      recording.stop();
      try {
        return await recording.file;
      } finally {
        // Runs even if the file promise rejects. Otherwise the browser would keep the microphone
        // open.
        stopStream(stream);
      }
    },
  };
}
