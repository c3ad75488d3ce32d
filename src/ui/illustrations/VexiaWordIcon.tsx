/*
 * Renders the wordmark's paths inside the legacy icon wrapper. Each path string doubles as its
 * React key, so `wordShapes` must hold no duplicates.
 */
import type {ComponentProps} from 'react';
import {Path} from 'react-native-svg';

import {LegacyIcon} from '../legacy/LegacyIcon';
import {wordShapes} from './brandShapes';

/** The wordmark in white, for dark backgrounds. */
export function VexiaWordIcon(props: ComponentProps<typeof LegacyIcon>) {
  return (
    <LegacyIcon size="126" viewBox="0 0 126 17" fill="none" {...props}>
      {wordShapes.map(d => (
        <Path key={d} d={d} fill="#fff" />
      ))}
    </LegacyIcon>
  );
}
