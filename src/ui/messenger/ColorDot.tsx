import type {ReactNode} from 'react';
import {type StyleProp, View, type ViewStyle} from 'react-native';

import {Colors} from './tokens';

interface ColorDotProps {
  color?: string;
  size?: number;
  style?: StyleProp<ViewStyle>;
  /** Centred in the dot. */
  children?: ReactNode;
}

export function ColorDot({color = Colors.Notifications.unreadBg, size = 20, style, children}: ColorDotProps) {
  const look = {width: size, height: size, borderRadius: size / 2, backgroundColor: color} as const;
  return <View style={[look, {alignItems: 'center', justifyContent: 'center'}, style]}>{children}</View>;
}
