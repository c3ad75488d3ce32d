/*
 * Drives the whole press effect from one shared value, so the badge, the plus sign and the check
 * mark stay in step. The styles are worklets that read it on the UI thread, so the animation
 * itself needs no React render.
 */
import {StyleSheet, View} from 'react-native';
import Animated, {
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withSpring,
} from 'react-native-reanimated';

import {CheckMarkSvg} from '../controls/CheckMarkSvg';
import {Icon} from '../icons/Icon';
import {Square, type StackProps} from '../layout/Stack';
import {useColors} from '../theme/VexiaThemeProvider';

/** A plus button that briefly shows a check mark when pressed. */
export function AddAnimated({onPress, ...props}: Omit<StackProps, 'children'>) {
  const {surfaceTertiary, buttonPositive} = useColors();
  // 0 shows the plus sign, 1 the check mark. Halfway, at 0.5, the badge is scaled to 1.1 while the
  // plus sign has half its opacity and size.
  const done = useSharedValue(0);
  const badgeStyle = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(done.get(), [0, 1], [surfaceTertiary, buttonPositive]),
    transform: [{scale: 1 + 0.2 * done.get()}],
  }));
  const plusStyle = useAnimatedStyle(() => ({opacity: 1 - done.get(), transform: [{scale: 1 - done.get()}]}));
  const checkStyle = useAnimatedStyle(() => ({transform: [{scale: done.get()}]}));
  return (
    <Square
      size={24}
      accessibilityRole="button"
      aria-label="+"
      borderRadius="$8"
      hitSlop={12}
      {...props}
      onPress={event => {
        onPress?.(event);
        // Springs to 1, waits 200 ms, then springs back to 0. Pressing again replaces a running
        // sequence and continues from the current value.
        done.set(withSequence(withSpring(1, {duration: 200}), withDelay(200, withSpring(0, {mass: 1}))));
      }}
    >
      <Animated.View style={[styles.badge, badgeStyle]}>
        <Animated.View style={plusStyle}>
          <Icon name="AddIcon" size="$12" />
        </Animated.View>
        <View style={[StyleSheet.absoluteFill, styles.center]}>
          <Animated.View style={checkStyle}>
            <CheckMarkSvg />
          </Animated.View>
        </View>
      </Animated.View>
    </Square>
  );
}

const styles = StyleSheet.create({
  badge: {width: 24, height: 24, borderRadius: 8, alignItems: 'center', justifyContent: 'center'},
  center: {alignItems: 'center', justifyContent: 'center'},
});
