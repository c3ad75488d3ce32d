import {StyleSheet} from 'react-native';

import {Stack, type StackProps} from '../layout/Stack';
import {type BottomBarOptions, useBottomBar} from './bottomBars';

interface BottomBarProps extends BottomBarOptions {
  backgroundColor?: StackProps['backgroundColor'];
}

/** The background of something that stands at the bottom of the window, such as a tab bar. Toasts stay above it. */
export function BottomBar({backgroundColor, ...options}: BottomBarProps) {
  const bar = useBottomBar(options);
  return <Stack {...bar} style={StyleSheet.absoluteFill} pointerEvents="none" backgroundColor={backgroundColor} />;
}
