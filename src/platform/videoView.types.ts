import type {Ref} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';

import type {PlaybackStatus} from './playback.types';

/** The video in a `VideoView`. */
export interface VideoHandle {
  play: () => void;
  pause: () => void;
  setPosition: (millis: number) => void;
  getStatus: () => PlaybackStatus;
  /** Loads an address in place of the present one. It waits at its start. */
  load: (uri: string) => Promise<void>;
  /** Lets go of the video: it stops, and needs `load` to play again. */
  unload: () => Promise<void>;
  presentFullscreen: () => Promise<void>;
  dismissFullscreen: () => Promise<void>;
}

export interface VideoViewProps {
  ref?: Ref<VideoHandle>;
  uri: string;
  /** Shown until the first frame is there. */
  posterUri?: string;
  contentFit?: 'contain' | 'cover';
  shouldPlay?: boolean;
  isLooping?: boolean;
  isMuted?: boolean;
  initialPositionMillis?: number;
  /** The platform's own controls. */
  hasControls?: boolean;
  statusIntervalMillis?: number;
  /** The first frame is visible. */
  onLoad?: () => void;
  onError?: (error: Error) => void;
  onStatus?: (status: PlaybackStatus) => void;
  /** Told when the full-screen player comes up and when it closes. */
  onFullscreenChange?: (isFullscreen: boolean) => void;
  style?: StyleProp<ViewStyle>;
}
