/** The status of a video or sound. Times are in milliseconds. */
export type PlaybackStatus = UnloadedStatus | LoadedStatus;

interface UnloadedStatus {
  isLoaded: false;
  error?: string;
}

export interface LoadedStatus {
  isLoaded: true;
  isPlaying: boolean;
  isBuffering: boolean;
  /** True only in the update at the end. */
  didJustFinish: boolean;
  positionMillis: number;
  durationMillis?: number;
  rate: number;
  error?: undefined;
}
