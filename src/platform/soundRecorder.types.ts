export interface SoundRecording {
  getStatus: () => {isRecording: boolean; durationMillis: number};
  /** Ends the recording and gives the address of its file. */
  stop: () => Promise<string>;
}
