/*
 * Draws a radio mark from two stacked circles: a thin outline when unselected and a thick ring
 * when selected. The shared values start in the final state for the first `checked`, so a mark
 * that is mounted as selected appears at once; later changes animate them.
 */
import {memo} from 'react';
import {StyleSheet} from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

import {Stack} from '../layout/Stack';
import {useColors} from '../theme/VexiaThemeProvider';
import {useAnimateChange} from './useAnimateChange';

const ANIMATION_DURATION = 200;
const SPRING = {mass: 0.7};
const OUTLINE_WIDTH = 2;
const RING_WIDTH = 6;

/** Only displays the state. The surrounding row handles presses. */
export const Radio = memo(function Radio({checked = false}: {checked?: boolean}) {
  const colors = useColors();
  const outlineWidth = useSharedValue(checked ? 0 : OUTLINE_WIDTH);
  const ringWidth = useSharedValue(checked ? RING_WIDTH : 0);
  const ringScale = useSharedValue(checked ? 1 : 0);

  useAnimateChange(checked, isChecked => {
    outlineWidth.set(withTiming(isChecked ? 0 : OUTLINE_WIDTH, {duration: ANIMATION_DURATION / 2}));
    if (isChecked) {
      // The ring swells to 8 within 10 ms, stays there for 200 × 3 / 4 = 150 ms and then springs
      // back to 6, while its scale springs up to 1.
      const swell = withTiming(RING_WIDTH + 2, {duration: 10});
      ringWidth.set(withSequence(swell, withDelay((ANIMATION_DURATION * 3) / 4, withSpring(RING_WIDTH, SPRING))));
      ringScale.set(withSpring(1, SPRING));
    } else {
      ringWidth.set(withTiming(0, {duration: ANIMATION_DURATION}));
      // Set without an animation, so the ring vanishes at once while the outline returns over 100
      // ms.
      ringScale.set(0);
    }
  });

  const outline = useAnimatedStyle(() => ({borderWidth: outlineWidth.get()}));
  const ring = useAnimatedStyle(() => ({borderWidth: ringWidth.get(), transform: [{scale: ringScale.get()}]}));
  return (
    <Stack width="$24" height="$24">
      <Animated.View style={[styles.circle, {borderColor: colors.controlsUnselected}, outline]} />
      <Animated.View style={[styles.circle, {borderColor: colors.controlsSelected}, ring]} />
    </Stack>
  );
});

const styles = StyleSheet.create({
  circle: {...StyleSheet.absoluteFill, borderRadius: 24},
});
