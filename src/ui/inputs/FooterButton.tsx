import {transparentize} from 'color2k';
import {LinearGradient} from 'expo-linear-gradient';
import {createContext, useContext} from 'react';
import {Keyboard, StyleSheet, View} from 'react-native';
import Animated, {interpolate, useAnimatedStyle, withSpring, withTiming} from 'react-native-reanimated';

import {IS_WEB} from '@/platform/target';

import {Button, type ButtonProps} from '../buttons/Button';
import {useColors} from '../theme/VexiaThemeProvider';
import {useFooterButtonInset} from './useFooterButtonInset';
import {useKeyboardAnimationFix} from './useKeyboardAnimationFix';
import {useSoftKeyboardAvoidInputs} from './useSoftKeyboardAvoidInputs';

/** The keyboard height at which the button reaches its full width. */
const ANIMATION_LENGTH = 200;
const BUTTON_BACK_SPRING_CONFIG = {stiffness: 180, damping: 9, mass: 0.9};
const BUTTON_BACK_TIMING_CONFIG = {duration: 250};

/** Height of the gradient above the button. */
const FADE_HEIGHT = 16;

/** The screen's background colour, if it isn't `surfacePrimary`. */
export const PageBackgroundContext = createContext<string | undefined>(undefined);

/** A screen's main action, fixed to the bottom edge. It moves up with the keyboard. */
export function FooterButton({onPressIn, ...props}: ButtonProps) {
  useSoftKeyboardAvoidInputs({extraOffset: 45});
  const {height, progress} = useKeyboardAnimationFix();
  const distance = useFooterButtonInset();
  const {surfacePrimary} = useColors();
  const background = useContext(PageBackgroundContext) ?? surfacePrimary;

  const outerStyle = useAnimatedStyle(() => {
    const keyboard = height.get();
    const side = spacing(keyboard, progress.get());
    // Browsers don't animate `paddingHorizontal`.
    return {
      transform: [{translateY: keyboard < -1 ? keyboard : keyboard - distance}],
      paddingLeft: side,
      paddingRight: side,
    };
  });
  const innerStyle = useAnimatedStyle(() => ({borderRadius: spacing(height.get(), progress.get())}));

  return (
    <View style={styles.container} pointerEvents="box-none">
      <Animated.View style={outerStyle} pointerEvents="box-none">
        <LinearGradient colors={[transparentize(background, 1), background]} pointerEvents="none" style={styles.fade} />
        <View style={[styles.background, {bottom: -distance, backgroundColor: background}]} />
        <Animated.View style={[styles.inner, innerStyle]}>
          <Button
            // The container would clip the browser's focus ring.
            outlineOffset={-4}
            {...props}
            size="lg"
            sharp
            onPressIn={event => {
              // In browsers, closing the keyboard here would move the button before the press ends.
              if (!IS_WEB) Keyboard.dismiss();
              onPressIn?.(event);
            }}
          />
        </Animated.View>
      </Animated.View>
    </View>
  );
}

/** The horizontal padding and the corner radius. Both spring back once the keyboard is closed. */
function spacing(keyboard: number, progress: number) {
  'worklet';
  const target = interpolate(keyboard, [-ANIMATION_LENGTH, 0], [0, 16], 'clamp');
  return progress === 0 ? withSpring(target, BUTTON_BACK_SPRING_CONFIG) : withTiming(target, BUTTON_BACK_TIMING_CONFIG);
}

const styles = StyleSheet.create({
  container: {position: 'absolute', bottom: 0, width: '100%'},
  fade: {position: 'absolute', left: 0, right: 0, top: -FADE_HEIGHT, height: FADE_HEIGHT},
  background: {position: 'absolute', left: 0, right: 0, top: 0},
  inner: {overflow: 'hidden', borderCurve: 'continuous'},
});
