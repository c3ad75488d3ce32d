/*
 * A touchable wrapper for an icon, with a touch area larger than the icon. Other props are applied
 * last, so callers can replace the role or `hitSlop`, whereas `style` is merged with the centring
 * style.
 */
import type {ReactNode} from 'react';
import {type StyleProp, StyleSheet, TouchableOpacity, type TouchableOpacityProps, type ViewStyle} from 'react-native';

interface IconButtonProps extends Omit<TouchableOpacityProps, 'style' | 'children'> {
  icon: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** Requires an `aria-label`. */
export const IconButton = ({icon, style, ...props}: IconButtonProps) => (
  <TouchableOpacity
    accessibilityRole="button"
    hitSlop={{top: 14, bottom: 14, left: 12, right: 12}}
    style={[styles.button, style]}
    {...props}
  >
    {icon}
  </TouchableOpacity>
);

const styles = StyleSheet.create({button: {alignItems: 'center', justifyContent: 'center'}});
