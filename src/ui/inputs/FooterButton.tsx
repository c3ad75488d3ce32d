import {Keyboard, StyleSheet, View} from 'react-native';
import Animated, {interpolate, useAnimatedStyle, withSpring, withTiming} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {Button, type ButtonProps} from '../buttons/Button';
import {useFocusRing} from '../controls/keyboard';
import {useBottomBar} from '../overlays/bottomBars';
import {useColors} from '../theme/VexiaThemeProvider';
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
  const bar = useBottomBar({ridesOnKeyboard: true, raisedBy: distance});
  const {surfacePrimary, buttonPrimary} = useColors();
  const {isRinged, ringHandlers} = useFocusRing();

  const outerStyle = useAnimatedStyle(() => {
    const keyboard = height.get();
    return {
      transform: [{translateY: keyboard < -1 ? keyboard : keyboard - distance}],
      paddingHorizontal: spacing(keyboard, progress.get()),
    };
  });
  const innerStyle = useAnimatedStyle(() => ({borderRadius: spacing(height.get(), progress.get())}));

  return (
    <View {...bar} style={styles.place} pointerEvents="box-none">
      <Animated.View style={outerStyle} pointerEvents="box-none">
        <Animated.View
          // The frame cuts the browser's ring off.
          style={[
            styles.inner,
            isRinged && {boxShadow: `0 0 0 2px ${surfacePrimary}, 0 0 0 4px ${buttonPrimary}`},
            innerStyle,
          ]}
        >
          <Button
            {...ringHandlers}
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
    </View>
  );
}

/** The space beside the button, and the radius of its corners. It springs back when the keyboard has gone. */
function spacing(keyboard: number, progress: number) {
  'worklet';
  const target = interpolate(keyboard, [-ANIMATION_LENGTH, 0], [0, 16], 'clamp');
  return progress === 0 ? withSpring(target, BUTTON_BACK_SPRING_CONFIG) : withTiming(target, BUTTON_BACK_TIMING_CONFIG);
}

const styles = StyleSheet.create({
  place: {position: 'absolute', bottom: 0, width: '100%'},
  inner: {overflow: 'hidden', borderCurve: 'continuous'},
});
