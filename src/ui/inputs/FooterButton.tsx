import {transparentize} from 'color2k';
import {LinearGradient} from 'expo-linear-gradient';
import {createContext, useContext} from 'react';
import {Keyboard, StyleSheet, View} from 'react-native';
import Animated, {interpolate, useAnimatedStyle, withSpring, withTiming} from 'react-native-reanimated';

import {IS_WEB} from '@/platform/target';

import {Button, type ButtonProps} from '../buttons/Button';
import {useColors} from '../theme/VexiaThemeProvider';
import {useSoftKeyboardAvoidInputs} from './softInputAvoidance';
import {useFooterButtonInset} from './useFooterButtonInset';
import {useKeyboardAnimationFix} from './useKeyboardAnimationFix';

/** The height of keyboard over which the button grows to full width. */
const ANIMATION_LENGTH = 200;
const BUTTON_BACK_SPRING_CONFIG = {stiffness: 180, damping: 9, mass: 0.9};
const BUTTON_BACK_TIMING_CONFIG = {duration: 250};

/** So far above the button the page begins to fade. */
const FADE_HEIGHT = 16;

/** The page's colour, on which its main button stands, where that isn't `surfacePrimary`. */
export const PageBackgroundContext = createContext<string | undefined>(undefined);

/** A screen's main action at its bottom edge. It rides on the keyboard while that is open. */
export function FooterButton({onPressIn, ...props}: ButtonProps) {
  useSoftKeyboardAvoidInputs({extraOffset: 45});
  const {height, progress} = useKeyboardAnimationFix();
  const distance = useFooterButtonInset();
  const {surfacePrimary} = useColors();
  const ground = useContext(PageBackgroundContext) ?? surfacePrimary;

  const outerStyle = useAnimatedStyle(() => {
    const keyboard = height.get();
    const side = spacing(keyboard, progress.get());
    // A browser animates no `paddingHorizontal`.
    return {
      transform: [{translateY: keyboard < -1 ? keyboard : keyboard - distance}],
      paddingLeft: side,
      paddingRight: side,
    };
  });
  const innerStyle = useAnimatedStyle(() => ({borderRadius: spacing(height.get(), progress.get())}));

  return (
    <View style={styles.place} pointerEvents="box-none">
      <Animated.View style={outerStyle} pointerEvents="box-none">
        <LinearGradient colors={[transparentize(ground, 1), ground]} pointerEvents="none" style={styles.fade} />
        <View style={[styles.ground, {bottom: -distance, backgroundColor: ground}]} />
        <Animated.View style={[styles.inner, innerStyle]}>
          <Button
            // The frame would cut off a browser's focus ring around the button.
            outlineOffset={-4}
            {...props}
            size="lg"
            sharp
            onPressIn={event => {
              // A browser's keyboard goes with the press itself: before, the button would move from under the finger.
              if (!IS_WEB) Keyboard.dismiss();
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
  fade: {position: 'absolute', left: 0, right: 0, top: -FADE_HEIGHT, height: FADE_HEIGHT},
  ground: {position: 'absolute', left: 0, right: 0, top: 0},
  inner: {overflow: 'hidden', borderCurve: 'continuous'},
});
