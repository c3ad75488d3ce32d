import type {ReactNode, Ref} from 'react';
import {Pressable, type PressableProps, StyleSheet, View, type ViewProps} from 'react-native';

import {splitStyleProps, type ViewStyleProps} from '../theme/styleProps';
import type {SizeToken} from '../theme/tokens';
import {useColors} from '../theme/VexiaThemeProvider';

export interface StackProps extends Omit<ViewProps, keyof ViewStyleProps>, ViewStyleProps {
  ref?: Ref<View>;
  children?: ReactNode;
  /** A stack with a press handler is a control: give it an `accessibilityRole` and a label. */
  onPress?: PressableProps['onPress'];
  onLongPress?: PressableProps['onLongPress'];
  onPressIn?: PressableProps['onPressIn'];
  onPressOut?: PressableProps['onPressOut'];
  disabled?: boolean;
  hitSlop?: PressableProps['hitSlop'];
  /** Laid over the style while pressed. */
  pressStyle?: ViewStyleProps;
  /** Laid over the style under a mouse pointer. */
  hoverStyle?: ViewStyleProps;
}

interface PressState {
  pressed: boolean;
  /** Only where there is a pointer. */
  hovered?: boolean;
}

/** A flex container whose style properties take tokens. */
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
  if (!onPress && !onLongPress && !onPressIn)
    return <View aria-disabled={disabled || undefined} {...rest} style={style ? [own, style] : own} />;
  const hoveredStyle = hoverStyle && splitStyleProps(hoverStyle, colors).style;
  const pressedStyle = pressStyle && splitStyleProps(pressStyle, colors).style;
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

/** A stack is a column already; the name says that it matters. */
export const YStack = Stack;

/** Lays its children over one another, each filling the stack. */
export function ZStack({children, ...props}: StackProps) {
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

/** A hairline between things. */
export function Separator(props: StackProps) {
  return (
    <Stack borderColor="$borderPrimary" borderBottomWidth={StyleSheet.hairlineWidth} alignSelf="stretch" {...props} />
  );
}
