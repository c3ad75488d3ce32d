import type {PlaybackStatus} from './playback.types';

/** A bundled asset or a URL. */
export type SoundSource = number | {uri: string};

export interface LockScreenInfo {
  title: string;
  artworkUrl?: string;
}

/** Play sounds through `usePlaybackManager`, so that only one plays at a time. */
export interface Sound {
  /** Has controls on the lock screen. Phones stop other sounds after a while in the background. */
  isOnLockScreen: boolean;
  play: () => Promise<void>;
  pause: () => Promise<void>;
  /** Pauses the sound and returns to its start. */
  stop: () => Promise<void>;
  /** Releases the player. The sound can't be played again. */
  unload: () => Promise<void>;
  setPosition: (millis: number) => Promise<void>;
  /** The pitch doesn't change. */
  setRate: (rate: number) => Promise<void>;
  getStatus: () => PlaybackStatus;
  /** Returns a function that unsubscribes. */
  onStatus: (listener: (status: PlaybackStatus) => void) => () => void;
}
