/*
 * Draws a pressable row with optional content before and after its text. Size and variant select
 * the styles of the row and are also passed down through a provider, from which the text and icons
 * inside take theirs. While loading, the content stays in the layout at zero opacity, with
 * animated dots added, and presses are blocked as if the button were disabled.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {Stack, type StackProps} from '../layout/Stack';
import type {TextContent} from '../text/Text';
import {type ButtonColorVariant, ButtonIcon, type ButtonSize, ButtonStateProvider, ButtonText} from './ButtonState';
import {LoadingDots} from './LoadingDots';

/**
 * If both `bg` and `backgroundColor` are given, `bg` wins. Other stack props are passed on and can
 * replace the button's defaults.
 */
export interface ButtonProps extends Omit<StackProps, 'children'> {
  text?: TextContent;
  startComponent?: ReactNode;
  endComponent?: ReactNode;
  colorVariant?: ButtonColorVariant;
  size?: ButtonSize;
  disabled?: boolean;
  /** Replaces the content with animated dots. The button keeps its size. */
  loading?: boolean;
  /** Sets `flex: 1`. */
  fill?: boolean;
  /** Square corners. */
  sharp?: boolean;
}

// `hitSlop` enlarges the touch area of small buttons.
const sizes = {
  sm: {paddingHorizontal: '$12', paddingVertical: '$4', borderRadius: '$8', hitSlop: {top: 8, bottom: 8}},
  md: {paddingHorizontal: '$12', paddingVertical: '$8', borderRadius: '$12', hitSlop: {top: 4, bottom: 4}},
  lg: {paddingHorizontal: '$16', paddingVertical: '$12', borderRadius: '$12'},
} as const;

/**
 * `pressed` also serves as the hover colour of primary and secondary buttons.
 */
const backgrounds = {
  primary: {resting: '$buttonPrimary', pressed: '$buttonPrimaryPressed'},
  secondary: {resting: '$buttonSecondary', pressed: '$buttonSecondaryPressed'},
  positive: {resting: '$buttonPositive', pressed: '$buttonPositivePressed'},
  negative: {resting: '$buttonNegative', pressed: '$buttonNegativePressed'},
  ghost: {resting: 'transparent', pressed: '$buttonGhostPressed'},
} as const;

/** `Button.Text` and `Button.Icon` take their style from the surrounding button. */
export function Button({
  text,
  startComponent,
  endComponent,
  colorVariant = 'primary',
  size = 'lg',
  disabled = false,
  loading = false,
  fill = false,
  sharp = false,
  backgroundColor,
  bg = backgroundColor,
  ...props
}: ButtonProps) {
  // Loading counts as disabled everywhere below, including the provider, so a loading button that
  // isn't a ghost also gets the disabled background.
  const isDisabled = disabled || loading;
  const isGhost = colorVariant === 'ghost';
  const {resting, pressed} = backgrounds[colorVariant];
  // Applies on press even if there is a custom background, which then gives way to the variant's
  // pressed colour.
  const pressedStyle = {backgroundColor: pressed};
  // A custom background colour also applies on hover.
  const hasHoverStyle = !bg && (colorVariant === 'primary' || colorVariant === 'secondary');
  // The order of the props matters: `sharp` has to follow the size to replace its radius, the
  // caller's props follow the defaults, and `disabled` comes last so that nothing can re-enable a
  // loading button. An empty text renders no text element, which would otherwise add a gap beside
  // an icon.
  return (
    <ButtonStateProvider size={size} colorVariant={colorVariant} disabled={isDisabled}>
      <Stack
        accessibilityRole="button"
        aria-busy={loading}
        flexDirection="row"
        alignItems="center"
        justifyContent="center"
        gap="$8"
        {...sizes[size]}
        {...(sharp && {borderRadius: 0})}
        {...(fill && {flex: 1})}
        borderCurve="continuous"
        // Separates the browser's dark focus ring from a dark button.
        outlineOffset={2}
        backgroundColor={isDisabled && !isGhost ? '$buttonDisabled' : (bg ?? resting)}
        pressStyle={pressedStyle}
        hoverStyle={hasHoverStyle ? pressedStyle : undefined}
        {...props}
        disabled={isDisabled}
      >
        {loading ? invisible(startComponent) : startComponent}
        {text !== undefined && text !== '' && <ButtonText opacity={loading ? 0 : 1}>{text}</ButtonText>}
        {loading ? invisible(endComponent) : endComponent}
        {loading && <LoadingDots color={isGhost ? 'grey' : 'white'} />}
      </Stack>
    </ButtonStateProvider>
  );
}

/** Hidden, not removed, so the button doesn't change size while loading. */
const invisible = (content: ReactNode) => content && <View style={styles.invisible}>{content}</View>;

const styles = StyleSheet.create({invisible: {opacity: 0}});

// Attached to the function so that callers need only one import. `Button.Props` is the state
// provider, a component and not a type; the type is `ButtonProps`.
Button.Text = ButtonText;
Button.Icon = ButtonIcon;
Button.Props = ButtonStateProvider;
