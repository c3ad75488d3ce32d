import type {ReactNode} from 'react';
import {type StyleProp, View, type ViewStyle} from 'react-native';

import {Spacing} from './tokens';

interface BoxProps extends Omit<ViewStyle, 'direction' | 'gap'> {
  direction?: ViewStyle['flexDirection'];
  /** Between the children that are there. */
  gap?: keyof typeof Spacing | number;
  testID?: string;
  /** Laid over the style properties. */
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A view whose properties are its style. */
export function Box({direction, gap, testID, style, children, ...own}: BoxProps) {
  return (
    <View
      testID={testID}
      style={[own, direction && {flexDirection: direction}, {gap: typeof gap === 'string' ? Spacing[gap] : gap}, style]}
    >
      {children}
    </View>
  );
}

/** Empty space: high, or wide where it isn't `vertical`. */
export function Spacey({vertical = true, amount}: {vertical?: boolean; amount?: number}) {
  return <View style={vertical ? {height: amount} : {width: amount}} />;
}
