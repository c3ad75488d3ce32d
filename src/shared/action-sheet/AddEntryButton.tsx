/*
 * Shows a button row with a round icon and a label, or skeletons in their place until `isLoaded`
 * is true.
 */
import type {ReactNode} from 'react';

import {Circle, Icon, Text, XStack, YStack} from '@/ui';
import type {StackProps} from '@/ui/layout/Stack';
import {Skeleton} from '@/ui/rows/Skeleton';

interface AddEntryButtonProps extends Omit<StackProps, 'children'> {
  /**
   * Also used as `aria-label`, so the row has a name while a skeleton replaces the text.
   */
  label: string;
  onPress: () => void;
  icon?: ReactNode;
  isLoaded?: boolean;
}

export function AddEntryButton({
  label,
  icon = <Icon name="PlusIcon" />,
  isLoaded = true,
  ...props
}: AddEntryButtonProps) {
  // The outer circle is as large as the skeleton, 48, so the label doesn't move sideways when
  // loading ends.
  return (
    <XStack
      accessibilityRole="button"
      aria-label={label}
      aria-busy={!isLoaded}
      alignSelf="stretch"
      ai="center"
      gap="$8"
      pressStyle={{opacity: 0.6}}
      {...props}
    >
      {isLoaded ? (
        <Circle size={48}>
          <Circle size={40} bg="$surfaceTertiary">
            {icon}
          </Circle>
        </Circle>
      ) : (
        <Skeleton circular size={48} />
      )}
      {isLoaded ? (
        <Text numberOfLines={2} fs={1}>
          {label}
        </Text>
      ) : (
        <YStack f={1}>
          <Skeleton.Text width="80%" />
        </YStack>
      )}
    </XStack>
  );
}
