/*
 * Draws a face with eyes squeezed into angles that point inwards, above a filled, downturned
 * mouth. The active colours belong to this face alone, while the disabled pair comes from the
 * shared rating colours.
 */
import {Path} from 'react-native-svg';

import {Face, type FaceProps} from './Face';
import {emojiDisabledColors} from './ratingColors';

const lit = {circle: '#F28869', path: '#1E2F2F'};

export function TerribleEmojiIcon({disabled, size}: FaceProps) {
  const {circle, path} = disabled ? emojiDisabledColors : lit;
  return (
    <Face color={circle} size={size}>
      <Path
        d="M8.5 9.5l4 2.5-4 2.5M23.5 9.5l-4 2.5 4 2.5"
        stroke={path}
        strokeWidth={1.75}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
      <Path d="M9.5 24.5a6.5 6.5 0 0 1 13 0 .75.75 0 0 1-.75.75h-11.5a.75.75 0 0 1-.75-.75z" fill={path} />
    </Face>
  );
}
