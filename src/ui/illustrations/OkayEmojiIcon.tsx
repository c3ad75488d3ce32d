/*
 * Draws a neutral face with dot eyes and a straight mouth. `disabled` switches the disc and the
 * features to the other colour pair together.
 */
import {Circle, Path} from 'react-native-svg';

import {Face, type FaceProps} from './Face';
import {emojiColors} from './ratingColors';

export function OkayEmojiIcon({disabled, size}: FaceProps) {
  const {circle, path} = disabled ? emojiColors.disabled : emojiColors.active;
  return (
    <Face color={circle} size={size}>
      <Circle cx={11} cy={12.5} r={1.5} fill={path} />
      <Circle cx={21} cy={12.5} r={1.5} fill={path} />
      <Path d="M10.5 21h11" stroke={path} strokeWidth={1.75} strokeLinecap="round" />
    </Face>
  );
}
