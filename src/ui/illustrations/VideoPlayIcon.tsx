/*
 * Draws a white play triangle on a translucent grey disc. Caller props are spread after `viewBox`
 * and `fill`, so they can override both.
 */
import type {ComponentProps} from 'react';
import {Circle, Path} from 'react-native-svg';

import {LegacyIcon} from '../legacy/LegacyIcon';

/** Displayed on a video's thumbnail. */
export function VideoPlayIcon(props: ComponentProps<typeof LegacyIcon>) {
  return (
    <LegacyIcon viewBox="0 0 88 88" fill="none" {...props}>
      <Circle cx={44} cy={44} r={42} fill="#808080" fillOpacity={0.4} stroke="#fff" strokeWidth={4} />
      <Path d="M36 31v26a3 3 0 0 0 4.6 2.5l20-13a3 3 0 0 0 0-5l-20-13a3 3 0 0 0-4.6 2.5z" fill="#fff" />
    </LegacyIcon>
  );
}
