/*
 * Draws a frowning face on the disc from `Face`, with one colour pair chosen by `disabled`. The
 * stroke around the eyes widens each from radius 1.5 to 1.875.
 */
import {Circle, Path} from 'react-native-svg';

import {Face, type FaceProps} from './Face';
import {emojiColors} from './ratingColors';

export function BadEmojiIcon({disabled, size}: FaceProps) {
  const {circle, path} = disabled ? emojiColors.disabled : emojiColors.active;
  return (
    <Face color={circle} size={size}>
      <Circle cx={11} cy={12.5} r={1.5} fill={path} stroke={path} strokeWidth={0.75} />
      <Circle cx={21} cy={12.5} r={1.5} fill={path} stroke={path} strokeWidth={0.75} />
      <Path d="M10.5 23a6.5 6.5 0 0 1 11 0" stroke={path} strokeWidth={2.25} strokeLinecap="round" />
    </Face>
  );
}
