/*
 * Shows one figure with an optional smaller unit and a caption below. The stack is `accessible`,
 * so screen readers treat the texts as one element.
 */
import {Text, YStack} from '@/ui';
import type {StackProps} from '@/ui/layout/Stack';

/** Shown for missing values, which aren't 0. */
export const UNKNOWN = '–';

interface StatProps extends Omit<StackProps, 'children'> {
  value: string;
  /**
   * `false` is allowed so that callers can write `isKnown && unit`.
   */
  unit?: string | false;
  caption: string;
}

export const Stat = ({value, unit, caption, ...props}: StatProps) => (
  <YStack gap="$4" accessible {...props}>
    <Text variant="title2">
      {value}
      {unit && <Text variant="subtitle1">{` ${unit}`}</Text>}
    </Text>
    <Text variant="subtitle2" color="$textSecondary">
      {caption}
    </Text>
  </YStack>
);
