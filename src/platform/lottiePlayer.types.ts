import type {Ref} from 'react';
import type {ViewStyle} from 'react-native';

export interface LottiePlayerHandle {
  /** Plays the animation once, from its first frame, and leaves the last one standing. */
  play: () => void;
}

export interface LottiePlayerProps {
  ref?: Ref<LottiePlayerHandle>;
  /** What a Lottie file holds. */
  source: object;
  speed?: number;
  style?: ViewStyle;
}
