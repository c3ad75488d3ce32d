/*
 * A provider shares a button's size, colour variant and disabled flag through context, and the
 * text and icon components turn them into theme tokens. Both components spread their own props
 * last, so a caller can override a derived value, such as the colour, for a single label or icon.
 */
import {createContext, type ReactNode, useContext, useMemo} from 'react';

import {Icon, type IconProps} from '../icons/Icon';
import {Text, type TextProps} from '../text/Text';

export type ButtonSize = 'sm' | 'md' | 'lg';
export type ButtonColorVariant = 'primary' | 'secondary' | 'positive' | 'negative' | 'ghost';

interface ButtonState {
  size?: ButtonSize;
  colorVariant?: ButtonColorVariant;
  disabled?: boolean;
}

/**
 * Applies only with no provider above. Inside a provider that leaves `size` unset, the consumers'
 * own fallback, 'sm', is used instead of 'lg'.
 */
const ButtonStateContext = createContext<ButtonState>({size: 'lg', colorVariant: 'primary'});

const labelVariants = {sm: 'button2Bold', md: 'button2Bold', lg: 'button1Bold'} as const;
const iconSizes = {sm: '$16', md: '$20', lg: '$24'} as const;

const contentColors = {
  primary: '$textInvertPrimary',
  secondary: '$textPrimary',
  positive: '$textInvertPrimary',
  negative: '$textInvertPrimary',
  ghost: '$textPrimary',
} as const;

export function ButtonStateProvider({size, colorVariant, disabled, children}: ButtonState & {children: ReactNode}) {
  // Keeps the same object while the three values are unchanged, so a re-render of the provider
  // alone doesn't notify the consumers.
  const state = useMemo(() => ({size, colorVariant, disabled}), [size, colorVariant, disabled]);
  return <ButtonStateContext value={state}>{children}</ButtonStateContext>;
}

export function ButtonText(props: TextProps) {
  const {size = 'sm', colorVariant = 'primary', disabled} = useContext(ButtonStateContext);
  // A disabled secondary label thus changes from '$textPrimary' to '$textInvertPrimary'.
  const disabledColor = colorVariant === 'ghost' ? '$textTertiary' : '$textInvertPrimary';
  return (
    <Text
      variant={labelVariants[size]}
      color={disabled ? disabledColor : contentColors[colorVariant]}
      textAlign="center"
      userSelect="none"
      flexShrink={1}
      minWidth={0}
      {...props}
    />
  );
}

export function ButtonIcon(props: IconProps) {
  const {size = 'sm', colorVariant = 'primary', disabled} = useContext(ButtonStateContext);
  return (
    <Icon size={iconSizes[size]} color={disabled ? '$textInvertPrimary' : contentColors[colorVariant]} {...props} />
  );
}
