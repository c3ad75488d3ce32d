/*
 * Renders a square, pressable icon button in three sizes and three colour variants. The button
 * works out the icon's size and colour from its props and hands them down through a context, which
 * both the icon it creates from a name and an `IconButton.Icon` element read. While loading, a
 * spinner in the disabled colour takes the icon's place.
 */
import {createContext, type ReactNode, useContext, useMemo} from 'react';
import {ActivityIndicator} from 'react-native';

import {Icon, type IconProps} from '../icons/Icon';
import type {IconName} from '../icons/registry';
import {Stack, type StackProps} from '../layout/Stack';
import {resolveColor} from '../theme/styleProps';
import {useColors} from '../theme/VexiaThemeProvider';

type IconButtonSize = 'sm' | 'md' | 'lg';

const squares = {
  sm: {width: 32, height: 32, borderRadius: '$8'},
  md: {width: 40, height: 40, borderRadius: '$12'},
  lg: {width: 48, height: 48, borderRadius: '$16'},
} as const;

/**
 * The small and medium icons are equally large; only the square around them grows, from 32 to 40.
 */
const iconSizes = {sm: 20, md: 20, lg: 24};

const variantStyles = {
  primary: {
    background: 'transparent',
    pressed: 'rgba(30, 47, 47, 0.08)',
    icon: '$textPrimary',
    disabledIcon: '$textTertiary',
  },
  primaryLight: {
    background: 'transparent',
    pressed: 'rgba(255, 255, 255, 0.12)',
    icon: '$textInvertPrimary',
    disabledIcon: '$textInvertTertiary',
  },
  contained: {
    background: '$buttonSecondary',
    pressed: '$buttonSecondaryPressed',
    icon: '$textPrimary',
    disabledIcon: '$textTertiary',
  },
} as const;

interface IconButtonWrapperProps extends StackProps {
  size?: IconButtonSize;
}

/** The pressable square without an icon, for custom content. */
export function IconButtonWrapper({size = 'md', ...props}: IconButtonWrapperProps) {
  // The hit slop widens the touch area beyond the square: a small button reacts across 32 + 2 × 10
  // = 52. Props come last, so they can replace any of these defaults.
  return (
    <Stack
      accessibilityRole="button"
      {...squares[size]}
      borderCurve="continuous"
      padding={8}
      alignItems="center"
      justifyContent="center"
      hitSlop={10}
      {...props}
    />
  );
}

type IconStyle = Partial<Pick<IconProps, 'size' | 'color'>>;
/**
 * With the empty default, an icon outside an IconButton simply uses its own props.
 */
const IconStyleContext = createContext<IconStyle>({});

function IconButtonIcon(props: IconProps) {
  // The icon's own props win over the button's size and colour.
  return <Icon {...useContext(IconStyleContext)} {...props} />;
}

export interface IconButtonProps extends Omit<StackProps, 'children'> {
  /** An icon name or an element. Give the button an `aria-label`. */
  icon?: IconName | Exclude<ReactNode, string>;
  size?: IconButtonSize;
  variant?: keyof typeof variantStyles;
  loading?: boolean;
}

export function IconButton({
  icon,
  size = 'md',
  variant = 'primary',
  disabled,
  loading,
  pressStyle,
  ...props
}: IconButtonProps) {
  const colors = useColors();
  // Loading also blocks presses, so an action can't be started again from this button while it
  // runs.
  const isDisabled = disabled || loading;
  const variantStyle = variantStyles[variant];
  const color = isDisabled ? variantStyle.disabledIcon : variantStyle.icon;
  const iconStyle = useMemo(() => ({size: iconSizes[size], color}), [size, color]);
  const pressedStyle = {backgroundColor: variantStyle.pressed};
  // The caller's props can replace the variant's background and hover style. `pressStyle` was
  // taken out of them, so a given one replaces the default pressed style as a whole.
  return (
    <IconStyleContext value={iconStyle}>
      <IconButtonWrapper
        size={size}
        aria-busy={loading}
        backgroundColor={variantStyle.background}
        // A custom background colour also applies on hover.
        hoverStyle={props.backgroundColor || props.bg ? undefined : pressedStyle}
        {...props}
        pressStyle={pressStyle ?? pressedStyle}
        disabled={isDisabled}
      >
        {loading && <ActivityIndicator size="small" color={resolveColor(color, colors)} />}
        {!loading && (typeof icon === 'string' ? <IconButtonIcon name={icon as IconName} /> : icon)}
      </IconButtonWrapper>
    </IconStyleContext>
  );
}

// Lets a caller pass an element with, say, its own colour that still inherits the button's icon
// size.
IconButton.Icon = IconButtonIcon;
