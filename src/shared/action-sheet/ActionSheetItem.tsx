/*
 * Renders a row with an icon and a label that acts as a button. Other props, including `onPress`,
 * go to the XStack after the defaults, so callers can override values such as `px` or `opacity`.
 */
import type {ComponentProps, ReactNode} from 'react';

import {Text, XStack} from '@/ui';
import type {StackProps} from '@/ui/layout/Stack';
import {MaterialCommunityIcon} from '@/ui/legacy';

type GlyphName = ComponentProps<typeof MaterialCommunityIcon>['name'];

/**
 * In `icon`, strings are excluded from ReactNode, so that a string must be a known icon name.
 */
export interface ActionSheetItemProps extends Omit<StackProps, 'children'> {
  /** The name of a Material Community icon, or an element. */
  icon?: GlyphName | Exclude<ReactNode, string>;
  label: string;
  isDisabled?: boolean;
}

/** Pressing it doesn't close the sheet. */
export function ActionSheetItem({icon, label, isDisabled = false, ...props}: ActionSheetItemProps) {
  return (
    <XStack
      accessibilityRole="button"
      minHeight={56}
      mx={-8}
      px="$8"
      br="$12"
      py="$12"
      gap="$16"
      ai="center"
      opacity={isDisabled ? 0.5 : 1}
      pressStyle={{backgroundColor: '$surfaceTertiary'}}
      disabled={isDisabled}
      {...props}
    >
      {typeof icon === 'string' ? <MaterialCommunityIcon name={icon as GlyphName} size="6" /> : icon}
      <Text variant="button1" fs={1}>
        {label}
      </Text>
    </XStack>
  );
}
