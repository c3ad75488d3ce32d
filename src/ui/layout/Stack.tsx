/*
 * Flex containers and simple shapes that take style tokens as plain props. `Stack` does the work:
 * it splits its props into a style, resolved with the current colours, and the rest, then renders
 * a `View` or a `Pressable`. The row, shape and separator variants put their presets before the
 * spread, so a caller's value replaces them.
 */
import type {ReactNode, Ref} from 'react';
import {Pressable, type PressableProps, StyleSheet, View, type ViewProps} from 'react-native';

import {splitStyleProps, type ViewStyleProps} from '../theme/styleProps';
import type {SizeToken} from '../theme/tokens';
import {useColors} from '../theme/VexiaThemeProvider';

export interface StackProps extends Omit<ViewProps, keyof ViewStyleProps>, ViewStyleProps {
  ref?: Ref<View>;
  children?: ReactNode;
  /** If set, also pass an `accessibilityRole` and a label. */
  onPress?: PressableProps['onPress'];
  onLongPress?: PressableProps['onLongPress'];
  onPressIn?: PressableProps['onPressIn'];
  onPressOut?: PressableProps['onPressOut'];
  disabled?: boolean;
  hitSlop?: PressableProps['hitSlop'];
  /** Applied while pressed. */
  pressStyle?: ViewStyleProps;
  /** Applied while hovered. */
  hoverStyle?: ViewStyleProps;
}

interface PressState {
  pressed: boolean;
  /** Browsers only. */
  hovered?: boolean;
}

/** A flex container that accepts style tokens as props. Pressable if it has a press handler. */
export function Stack({
  pressStyle,
  hoverStyle,
  onPress,
  onLongPress,
  onPressIn,
  onPressOut,
  disabled,
  style,
  ...props
}: StackProps) {
  const colors = useColors();
  const {style: own, rest} = splitStyleProps(props, colors);
  // `onPressOut` doesn't count here. A plain `View` gets no press handlers and ignores
  // `pressStyle` and `hoverStyle`.
  if (!onPress && !onLongPress && !onPressIn)
    return <View aria-disabled={disabled || undefined} {...rest} style={style ? [own, style] : own} />;
  const hoveredStyle = hoverStyle && splitStyleProps(hoverStyle, colors).style;
  const pressedStyle = pressStyle && splitStyleProps(pressStyle, colors).style;
  // Later styles win: tokens, then `style`, then hover, then press. A disabled element shows no
  // hover style.
  return (
    <Pressable
      {...rest}
      onPress={onPress}
      onLongPress={onLongPress}
      onPressIn={onPressIn}
      onPressOut={onPressOut}
      disabled={disabled}
      style={({pressed, hovered}: PressState) => [
        own,
        style,
        hovered && !disabled && hoveredStyle,
        pressed && pressedStyle,
      ]}
    />
  );
}

export function XStack(props: StackProps) {
  return <Stack flexDirection="row" {...props} />;
}

/** Same as `Stack`, for code where the direction matters. */
export const YStack = Stack;

/** Stacks its children on top of each other. */
export function ZStack({children, ...props}: StackProps) {
  // The layers are absolute and give the stack no size, so it needs one from its props or parent.
  // With `box-none`, touches on a layer's empty parts reach the layers below. An empty child in
  // the array still takes an index, so the keys of the others stay the same.
  return (
    <Stack {...props}>
      {(Array.isArray(children) ? children : [children]).map((child: ReactNode, index) => (
        <View key={index} pointerEvents="box-none" style={StyleSheet.absoluteFill}>
          {child}
        </View>
      ))}
    </Stack>
  );
}

/**
 * A radius beyond half the side is cut down to a full circle, so one value fits all sizes.
 */
const FULLY_ROUND = 9999;

interface ShapeProps extends StackProps {
  size: number | SizeToken;
}

export function Square({size, ...props}: ShapeProps) {
  return <Stack alignItems="center" justifyContent="center" width={size} height={size} {...props} />;
}

export function Circle(props: ShapeProps) {
  return <Square borderRadius={FULLY_ROUND} {...props} />;
}

export function Separator(props: StackProps) {
  return (
    <Stack borderColor="$borderPrimary" borderBottomWidth={StyleSheet.hairlineWidth} alignSelf="stretch" {...props} />
  );
}
