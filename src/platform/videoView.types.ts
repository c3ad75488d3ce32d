import type {Ref} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';

import type {PlaybackStatus} from './playback.types';

export interface VideoHandle {
  play: () => void;
  pause: () => void;
  setPosition: (millis: number) => void;
  getStatus: () => PlaybackStatus;
  /** Replaces the video. The new one starts paused. */
  load: (uri: string) => Promise<void>;
  /** Stops and releases the video. Call `load` to play again. */
  unload: () => Promise<void>;
  presentFullscreen: () => Promise<void>;
  dismissFullscreen: () => Promise<void>;
}

export interface VideoViewProps {
  ref?: Ref<VideoHandle>;
  uri: string;
  /** Visible until the first frame has rendered. */
  posterUri?: string;
  contentFit?: 'contain' | 'cover';
  shouldPlay?: boolean;
  isLooping?: boolean;
  isMuted?: boolean;
  initialPositionMillis?: number;
  /** Shows the platform's native controls. */
  hasControls?: boolean;
  statusIntervalMillis?: number;
  /** The first frame is visible. */
  onLoad?: () => void;
  onError?: (error: Error) => void;
  onStatus?: (status: PlaybackStatus) => void;
  onFullscreenChange?: (isFullscreen: boolean) => void;
  style?: StyleProp<ViewStyle>;
}
