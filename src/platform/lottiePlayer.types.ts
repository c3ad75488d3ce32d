import type {Ref} from 'react';
import type {ViewStyle} from 'react-native';

export interface LottiePlayerHandle {
  /** Plays the animation from its first frame: once, and leaves the last one standing, or again and again. */
  play: () => void;
  /** Back to the first frame, and stands there. */
  reset: () => void;
}

export interface LottiePlayerProps {
  ref?: Ref<LottiePlayerHandle>;
  /** What a Lottie file holds. */
  source: object;
  speed?: number;
  /** Begins anew at its end. */
  isLooping?: boolean;
  /** Plays as soon as it is shown. Else it shows its first frame and waits for `play`. */
  autoPlay?: boolean;
  /** Fills its box and cuts off what is beyond, as a background does. Else it shows whole. */
  isCovering?: boolean;
  /** A player that is given a width or a height alone takes the other from its animation. */
  style?: ViewStyle;
}
