/** What a video or a sound is doing. Times are in milliseconds. */
export type PlaybackStatus = UnloadedStatus | LoadedStatus;

interface UnloadedStatus {
  isLoaded: false;
  error?: string;
}

export interface LoadedStatus {
  isLoaded: true;
  isPlaying: boolean;
  isBuffering: boolean;
  /** True on the one update at the end. */
  didJustFinish: boolean;
  positionMillis: number;
  durationMillis?: number;
  rate: number;
  error?: undefined;
}
