import {Keyboard, StyleSheet} from 'react-native';
import Animated, {interpolate, useAnimatedStyle, withSpring, withTiming} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {Button, type ButtonProps} from '../buttons/Button';
import {useSoftKeyboardAvoidInputs} from './softInputAvoidance';
import {useKeyboardAnimationFix} from './useKeyboardAnimationFix';
import {useScreenBottomPadding} from './useScreenBottomPadding';

/** The height of keyboard over which the button grows to full width. */
const ANIMATION_LENGTH = 200;
const BUTTON_BACK_SPRING_CONFIG = {stiffness: 180, damping: 9, mass: 0.9};
const BUTTON_BACK_TIMING_CONFIG = {duration: 250};

/** A screen's main action at its bottom edge. It rides on the keyboard while that is open. */
export function FooterButton({onPressIn, ...props}: ButtonProps) {
  useSoftKeyboardAvoidInputs({extraOffset: 45});
  const {height, progress} = useKeyboardAnimationFix();
  const {bottom} = useSafeAreaInsets();
  const distance = bottom + useScreenBottomPadding(32).paddingBottom;

  const outerStyle = useAnimatedStyle(() => {
    const keyboard = height.get();
    return {
      transform: [{translateY: keyboard < -1 ? keyboard : keyboard - distance}],
      paddingHorizontal: spacing(keyboard, progress.get()),
    };
  });
  const innerStyle = useAnimatedStyle(() => ({borderRadius: spacing(height.get(), progress.get())}));

  return (
    <Animated.View style={[styles.outer, outerStyle]} pointerEvents="box-none">
      <Animated.View style={[styles.inner, innerStyle]}>
        <Button
          {...props}
          size="lg"
          sharp
          onPressIn={event => {
            Keyboard.dismiss();
            onPressIn?.(event);
          }}
        />
      </Animated.View>
    </Animated.View>
  );
}

/** The space beside the button, and the radius of its corners. It springs back when the keyboard has gone. */
function spacing(keyboard: number, progress: number) {
  'worklet';
  const target = interpolate(keyboard, [-ANIMATION_LENGTH, 0], [0, 16], 'clamp');
  return progress === 0 ? withSpring(target, BUTTON_BACK_SPRING_CONFIG) : withTiming(target, BUTTON_BACK_TIMING_CONFIG);
}

const styles = StyleSheet.create({
  outer: {position: 'absolute', bottom: 0, width: '100%'},
  inner: {overflow: 'hidden', borderCurve: 'continuous'},
});
