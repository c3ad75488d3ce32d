import type {ComponentProps} from 'react';
import {Path} from 'react-native-svg';

import {LegacyIcon} from '@/ui/legacy';

/** The flame of the effort scale. */
export function ExerciseExhaustionIcon(props: ComponentProps<typeof LegacyIcon>) {
  return (
    <LegacyIcon viewBox="0 0 33 40" fill="none" {...props}>
      <Path
        d="M16.8 1.2c.3-.9 1.5-1.2 2.2-.5c4.6 4.5 6.3 9.6 5.6 14.4c1.1-.6 2-1.6 2.7-2.8c.5-.8 1.6-.9 2.1-.1c2 3 3.1 6.6 3.1 10.3c0 9.5-7 17.1-16 17.1s-16-7.3-16-16.5c0-5.6 2.6-9.6 6.3-13.3c4.3-4.2 8.4-4.8 10-8.6z"
        fill="currentColor"
      />
    </LegacyIcon>
  );
}
