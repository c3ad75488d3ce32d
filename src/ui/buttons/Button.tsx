import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {Stack, type StackProps} from '../layout/Stack';
import type {TextContent} from '../text/Text';
import {type ButtonColorVariant, ButtonIcon, type ButtonSize, ButtonStateProvider, ButtonText} from './ButtonState';
import {LoadingDots} from './LoadingDots';

export interface ButtonProps extends Omit<StackProps, 'children'> {
  text?: TextContent;
  startComponent?: ReactNode;
  endComponent?: ReactNode;
  colorVariant?: ButtonColorVariant;
  size?: ButtonSize;
  disabled?: boolean;
  /** Busy: dots in place of the content, in a button that keeps its size. */
  loading?: boolean;
  /** Takes all free space along its parent's main axis. */
  fill?: boolean;
  /** Square corners. */
  sharp?: boolean;
}

// Small buttons reach the height of a finger through the area around them.
const sizes = {
  sm: {paddingHorizontal: '$12', paddingVertical: '$4', borderRadius: '$8', hitSlop: {top: 8, bottom: 8}},
  md: {paddingHorizontal: '$12', paddingVertical: '$8', borderRadius: '$12', hitSlop: {top: 4, bottom: 4}},
  lg: {paddingHorizontal: '$16', paddingVertical: '$12', borderRadius: '$12'},
} as const;

const backgrounds = {
  primary: {resting: '$buttonPrimary', pressed: '$buttonPrimaryPressed'},
  secondary: {resting: '$buttonSecondary', pressed: '$buttonSecondaryPressed'},
  positive: {resting: '$buttonPositive', pressed: '$buttonPositivePressed'},
  negative: {resting: '$buttonNegative', pressed: '$buttonNegativePressed'},
  ghost: {resting: 'transparent', pressed: '$buttonGhostPressed'},
} as const;

/** The kit's push button. Its `Text` and `Icon` follow the look of the button that they stand in. */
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
  const isDisabled = disabled || loading;
  const isGhost = colorVariant === 'ghost';
  const {resting, pressed} = backgrounds[colorVariant];
  const pressedLook = {backgroundColor: pressed};
  // A button in a colour of its own keeps it.
  const hasHoverLook = !bg && (colorVariant === 'primary' || colorVariant === 'secondary');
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
        // Keeps the browser's dark focus ring apart from a dark button.
        outlineOffset={2}
        backgroundColor={isDisabled && !isGhost ? '$buttonDisabled' : (bg ?? resting)}
        pressStyle={pressedLook}
        hoverStyle={hasHoverLook ? pressedLook : undefined}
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

/** Content that keeps its place, so that the button doesn't jump when it starts to load. */
const invisible = (content: ReactNode) => content && <View style={styles.invisible}>{content}</View>;

const styles = StyleSheet.create({invisible: {opacity: 0}});

Button.Text = ButtonText;
Button.Icon = ButtonIcon;
Button.Props = ButtonStateProvider;
