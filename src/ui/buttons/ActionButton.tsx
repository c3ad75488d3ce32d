/*
 * Draws a small button with an icon above a one-line label. The variant supplies the background,
 * border and press styles, and the caller's props are spread after them, so a caller can override
 * any of these. The width is 80 unless the caller sets `flex` or `f`, in which case the layout
 * decides.
 */
import {Icon} from '../icons/Icon';
import type {IconName} from '../icons/registry';
import {Stack, type StackProps} from '../layout/Stack';
import {Text} from '../text/Text';

interface ActionButtonProps extends Omit<StackProps, 'children'> {
  label?: string;
  iconName: IconName;
  colorVariant?: 'standard' | 'ghost';
}

/**
 * Shared by press and hover in the standard variant; the ghost variant defines neither.
 */
const pressedStyle = {backgroundColor: '$buttonSecondaryPressed'} as const;

const variantStyles = {
  standard: {
    borderColor: 'transparent',
    backgroundColor: '$buttonSecondary',
    pressStyle: pressedStyle,
    hoverStyle: pressedStyle,
  },
  ghost: {backgroundColor: 'transparent', borderColor: '$borderSecondary'},
} as const;

/**
 * `disabled` is taken out of the props because it also selects the colour of the icon and label.
 */
export function ActionButton({label, iconName, colorVariant = 'standard', disabled, ...props}: ActionButtonProps) {
  const color = disabled ? '$textTertiary' : '$textPrimary';
  return (
    <Stack
      accessibilityRole="button"
      width={props.flex === undefined && props.f === undefined ? 80 : undefined}
      alignItems="center"
      gap="$4"
      borderRadius="$12"
      borderWidth={1}
      paddingHorizontal="$12"
      paddingTop="$12"
      paddingBottom="$8"
      {...variantStyles[colorVariant]}
      {...props}
      disabled={disabled}
    >
      <Icon name={iconName} size="$20" color={color} />
      <Text variant="micro" textAlign="center" numberOfLines={1} color={color}>
        {label}
      </Text>
    </Stack>
  );
}
