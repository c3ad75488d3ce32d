/*
 * Draws a solid five-pointed star with rounded tips, gold unless `disabled` selects the colour it
 * shares with the flame. Having no disc behind it, it sets up its own 32-unit `Svg`.
 */
import {Path, Svg} from 'react-native-svg';

import {disabledEmojiColor} from './ratingColors';

export function StarEmojiIcon({disabled, size = 32}: {disabled?: boolean; size?: number}) {
  return (
    <Svg width={size} height={size} viewBox="0 0 32 32" fill="none">
      <Path
        d="M10.99 9.79l-8.51 1.23l-.15.03a1.33 1.33 0 0 0-.58 2.25l6.16 5.99l-1.45 8.48l-.02.14a1.33 1.33 0 0 0 1.95 1.26l7.61-4l7.59 4l.13.06a1.33 1.33 0 0 0 1.81-1.46l-1.46-8.48l6.17-6l.1-.11a1.33 1.33 0 0 0-.84-2.16l-8.51-1.23l-3.8-7.71a1.33 1.33 0 0 0-2.4 0l-3.8 7.71z"
        fill={disabled ? disabledEmojiColor : '#F3B03C'}
      />
    </Svg>
  );
}
