import {type ReactNode, type Ref} from 'react';
import {Pressable, type PressableProps, StyleSheet, View, type ViewProps} from 'react-native';

import {splitStyleProps, type ViewStyleProps} from '../theme/styleProps';
import {useColors} from '../theme/VexiaThemeProvider';

export interface StackProps extends Omit<ViewProps, keyof ViewStyleProps>, ViewStyleProps {
  ref?: Ref<View>;
  children?: ReactNode;
  /** A stack with a press handler is a control: give it an `accessibilityRole` and a label. */
  onPress?: PressableProps['onPress'];
  onLongPress?: PressableProps['onLongPress'];
  disabled?: boolean;
  hitSlop?: PressableProps['hitSlop'];
  /** Laid over the style while pressed. */
  pressStyle?: ViewStyleProps;
}

/** A flex container whose style properties take tokens. */
export function Stack({pressStyle, onPress, onLongPress, disabled, style, ...props}: StackProps) {
  const colors = useColors();
  const {style: own, rest} = splitStyleProps(props, colors);
  if (!onPress && !onLongPress) return <View {...rest} style={[own, style]} />;
  const pressed = pressStyle && splitStyleProps(pressStyle, colors).style;
  return (
    <Pressable
      {...rest}
      onPress={onPress}
      onLongPress={onLongPress}
      disabled={disabled}
      style={state => [own, style, state.pressed && pressed]}
    />
  );
}

export function XStack(props: StackProps) {
  return <Stack flexDirection="row" {...props} />;
}

export function YStack(props: StackProps) {
  return <Stack flexDirection="column" {...props} />;
}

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

interface ShapeProps extends StackProps {
  size: number | `$${number}`;
}

export function Square({size, ...props}: ShapeProps) {
  const side = size as StackProps['width'];
  return <Stack alignItems="center" justifyContent="center" width={side} height={side} {...props} />;
}

export function Circle(props: ShapeProps) {
  return <Square borderRadius={9999} {...props} />;
}

/** A hairline between things. */
export function Separator(props: StackProps) {
  return <Stack borderColor="$borderPrimary" borderBottomWidth={StyleSheet.hairlineWidth} alignSelf="stretch" {...props} />;
}
