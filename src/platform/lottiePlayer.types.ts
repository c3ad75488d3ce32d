import type {Ref} from 'react';
import type {ViewStyle} from 'react-native';

export interface LottiePlayerHandle {
  /** Plays from the first frame. Stops on the last one, unless `isLooping` is set. */
  play: () => void;
  /** Stops on the first frame. */
  reset: () => void;
}

export interface LottiePlayerProps {
  ref?: Ref<LottiePlayerHandle>;
  /** The parsed JSON of a Lottie file. */
  source: object;
  speed?: number;
  isLooping?: boolean;
  /** Otherwise the animation waits on its first frame until `play` is called. */
  autoPlay?: boolean;
  /** Fills the container and crops the animation, like `resizeMode="cover"`. */
  coversContainer?: boolean;
  /** If only the width or the height is set, the other follows from the animation's aspect ratio. */
  style?: ViewStyle;
}
