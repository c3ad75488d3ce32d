/*
 * Records a media stream into one local file, whose URL arrives through a promise once the
 * recorder stops. The chunks stay in memory until then. Stopping the recorder leaves the camera or
 * microphone tracks running, so the caller ends those separately.
 */
import {createLocalFile} from './localFiles.web';

const FORMATS = {audio: ['audio/webm', 'audio/mp4'], video: ['video/webm', 'video/mp4']};

export function recordStream(stream: MediaStream, kind: 'audio' | 'video') {
  // If no format is supported, `mimeType` is undefined and the browser chooses one.
  const recorder = new MediaRecorder(stream, {
    mimeType: FORMATS[kind].find(format => MediaRecorder.isTypeSupported(format)),
  });
  const chunks: Blob[] = [];
  recorder.ondataavailable = ({data}) => chunks.push(data);
  const file = new Promise<string>((resolve, reject) => {
    // The last `dataavailable` event precedes `stop`, so `chunks` is complete here.
    recorder.onstop = () => resolve(createLocalFile(new Blob(chunks, {type: recorder.mimeType}), 'recording'));
    recorder.onerror = event => reject((event as ErrorEvent).error ?? new Error('Recording failed'));
  });
  recorder.start();
  return {
    /** Resolves with the recording's URL after `stop`. */
    file,
    isRecording: () => recorder.state === 'recording',
    stop: () => {
      if (recorder.state !== 'inactive') recorder.stop();
    },
  };
}

export const stopStream = (stream: MediaStream) => stream.getTracks().forEach(track => track.stop());
