import type {ReactNode} from 'react';
import {type StyleProp, View, type ViewStyle} from 'react-native';

import {Spacing} from './tokens';

interface BoxProps extends Omit<ViewStyle, 'direction' | 'gap'> {
  direction?: ViewStyle['flexDirection'];
  gap?: keyof typeof Spacing | number;
  testID?: string;
  /** Overrides the style props. */
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A view that accepts styles as props. */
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

/** Vertical space or, with `vertical={false}`, horizontal space. */
export function Spacey({vertical = true, amount}: {vertical?: boolean; amount?: number}) {
  return <View style={vertical ? {height: amount} : {width: amount}} />;
}
