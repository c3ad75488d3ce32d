/*
 * Draws a solid flame in the caller's colour, or in the shared disabled colour, which wins over
 * `color`. There is no default colour, so pass one whenever the flame can be enabled.
 */
import {Path, Svg} from 'react-native-svg';

import {disabledEmojiColor} from './ratingColors';

export function FlameEmojiIcon({color, disabled, size = 32}: {color?: string; disabled?: boolean; size?: number}) {
  return (
    <Svg width={size} height={size} viewBox="0 0 32 32" fill="none">
      <Path
        d="M13.33 2.67c0-1.17 1.41-1.77 2.26-.97c2.61 2.5 4.13 7.99 2.33 12.16l-.1.24h.01c.83.18 1.6-.57 3.07-2.9l.19-.3a1.33 1.33 0 0 1 2.11-.2c1.78 1.91 3.47 5.84 3.47 8.36c0 5.69-4.79 10.27-10.67 10.27c-5.88 0-10.67-4.59-10.67-10.27c0-3 1.36-6.29 3.51-8.4l.81-.79c.32-.31.58-.57.82-.83c1.91-2.02 2.86-3.9 2.86-6.37"
        fill={disabled ? disabledEmojiColor : color}
        fillRule="evenodd"
      />
    </Svg>
  );
}
