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
const bounce = (depth: number) => withSequence(withTiming(depth, {duration: ANIMATION_DURATION / 2}), spring());

/**
 * Styles of a box that bounces, fills from its centre and lets its mark spring in. Only scales: a size or a border that
 * changes has the screen laid out again in every frame.
 */
export function useCheckboxAnimation(checkState: CheckState) {
  const filled = useSharedValue(checkState === false ? 0 : 1);
  const frame = useSharedValue(1);
  const mark = useSharedValue(checkState === false ? 0 : 1);

  useAnimateChange(checkState, state => {
    const isTicked = state !== false;
    filled.set(withTiming(isTicked ? 1 : 0, {duration: ANIMATION_DURATION}));
    if (state !== 'indeterminate') frame.set(bounce(isTicked ? 0.7 : 0.9));
    mark.set(
      isTicked ? withDelay(ANIMATION_DURATION / 5, spring()) : withTiming(0, {duration: ANIMATION_DURATION / 5}),
    );
  });

  return {
    animatedStyle: useAnimatedStyle(() => ({transform: [{scale: frame.get()}]})),
    animatedBackground: useAnimatedStyle(() => ({transform: [{scale: filled.get()}]})),
    animatedIcon: useAnimatedStyle(() => ({transform: [{scale: mark.get()}]})),
  };
}
