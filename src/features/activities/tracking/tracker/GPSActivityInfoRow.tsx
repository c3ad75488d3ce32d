/*
 * Lays out one statistic, with its icon and title on the left and its value and unit on the right.
 * `accessible` groups them, so that screen readers treat the row as one element.
 */
import type {ReactElement} from 'react';

import {Text, XStack} from '@/ui';

interface GPSActivityInfoRowProps {
  icon: ReactElement;
  title: string;
  value: string;
  unit?: string;
}

export const GPSActivityInfoRow = ({icon, title, value, unit}: GPSActivityInfoRowProps) => (
  <XStack py="$16" gap="$8" ai="center" accessible>
    <XStack f={2} ai="center" gap="$8">
      {icon}
      <Text variant="subtitle1Bold" fs={1}>
        {title}
      </Text>
    </XStack>
    <Text variant="title2" f={1}>
      {value}
      <Text color="$textSecondary">{unit}</Text>
    </Text>
  </XStack>
);
