import type {PlaybackStatus} from './playback.types';

/** A file that comes with the app, or an address. */
export type SoundSource = number | {uri: string};

/** What the lock screen says of a sound. */
export interface LockScreenInfo {
  title: string;
  pictureUrl?: string;
}

/** A loaded sound. It plays through `usePlaybackManager`, so that one sound plays at a time. */
export interface Sound {
  /** The lock screen has its controls, once it has played: a phone lets only such a sound play on for long in the background. */
  isOnLockScreen: boolean;
  play: () => Promise<void>;
  pause: () => Promise<void>;
  /** Pauses it and goes back to the start. */
  stop: () => Promise<void>;
  /** Frees what it holds. It can't be played again. */
  unload: () => Promise<void>;
  setPosition: (millis: number) => Promise<void>;
  /** The pitch stays natural at every rate. */
  setRate: (rate: number) => Promise<void>;
  getStatus: () => PlaybackStatus;
  /** Gives the function that ends it. */
  onStatus: (listener: (status: PlaybackStatus) => void) => () => void;
}
