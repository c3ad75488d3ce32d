export interface SoundRecording {
  getStatus: () => {isRecording: boolean; durationMillis: number};
  /** Resolves with the URI of the recording. */
  stop: () => Promise<string>;
}
