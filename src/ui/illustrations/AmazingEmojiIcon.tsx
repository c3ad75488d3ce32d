/*
 * Draws a face with two stars for eyes and a filled white grin, on the disc that `Face` supplies.
 * `disabled` swaps the disc and star colours together, while the mouth stays white in both states.
 */
import {Path} from 'react-native-svg';

import {Face, type FaceProps} from './Face';
import {emojiDisabledColors} from './ratingColors';

const lit = {circle: '#F9C863', path: '#E55B43'};

/**
 * An omitted `size` reaches `Face` as undefined, so the default of 32 there applies.
 */
export function AmazingEmojiIcon({disabled, size}: FaceProps) {
  const {circle, path} = disabled ? emojiDisabledColors : lit;
  return (
    <Face color={circle} size={size}>
      <Path
        d="M8.97 9.92l-2.17.31l-.04.01a.34.34 0 0 0-.14.57l1.57 1.53l-.37 2.16l-.01.04a.34.34 0 0 0 .5.32l1.94-1.02l1.94 1.02l.03.01a.34.34 0 0 0 .46-.37l-.37-2.16l1.57-1.53l.03-.03a.34.34 0 0 0-.22-.55l-2.17-.31l-.97-1.97a.34.34 0 0 0-.61 0l-.97 1.97z"
        fill={path}
      />
      <Path
        d="M20.47 9.92l-2.17.31l-.03.01a.34.34 0 0 0-.15.57l1.57 1.53l-.37 2.16l-.01.04a.34.34 0 0 0 .5.32l1.94-1.02l1.94 1.02l.03.01a.34.34 0 0 0 .46-.37l-.37-2.16l1.57-1.53l.03-.03a.34.34 0 0 0-.22-.55l-2.17-.31l-.97-1.97a.34.34 0 0 0-.61 0l-.97 1.97z"
        fill={path}
      />
      <Path d="M8.75 18h14.5a.75.75 0 0 1 .75.75 8 8 0 0 1-16 0 .75.75 0 0 1 .75-.75z" fill="#fff" />
    </Face>
  );
}
