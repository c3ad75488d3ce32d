/*
 * Turns a check state into three scale styles: one for the box, one for its fill and one for the
 * mark. The shared values start at the end position of the first state, so nothing moves on mount.
 * Later changes arrive through `useAnimateChange`, which starts new animations on the same values.
 */
import {
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

import {useAnimateChange} from './useAnimateChange';

export type CheckState = boolean | 'indeterminate';

const ANIMATION_DURATION = 140;
const ANIMATION_MASS = 0.9;

const spring = () => withSpring(1, {mass: ANIMATION_MASS});
/**
 * Shrinks to `depth` within 70 ms, then springs back to 1, so the frame ends at its normal size
 * after checking and unchecking alike.
 */
const bounce = (depth: number) => withSequence(withTiming(depth, {duration: ANIMATION_DURATION / 2}), spring());

/** Animates only `scale`: changing sizes or borders would trigger a layout in every frame. */
export function useCheckboxAnimation(checkState: CheckState) {
  const filled = useSharedValue(checkState === false ? 0 : 1);
  const frame = useSharedValue(1);
  const mark = useSharedValue(checkState === false ? 0 : 1);

  useAnimateChange(checkState, state => {
    const isChecked = state !== false;
    filled.set(withTiming(isChecked ? 1 : 0, {duration: ANIMATION_DURATION}));
    if (state !== 'indeterminate') frame.set(bounce(isChecked ? 0.7 : 0.9));
    // The mark follows the fill by 28 ms. On unchecking it is gone after 28 ms, while the fill
    // takes 140.
    mark.set(
      isChecked ? withDelay(ANIMATION_DURATION / 5, spring()) : withTiming(0, {duration: ANIMATION_DURATION / 5}),
    );
  });

  return {
    animatedStyle: useAnimatedStyle(() => ({transform: [{scale: frame.get()}]})),
    animatedBackground: useAnimatedStyle(() => ({transform: [{scale: filled.get()}]})),
    animatedIcon: useAnimatedStyle(() => ({transform: [{scale: mark.get()}]})),
  };
}
