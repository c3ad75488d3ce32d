/*
 * Slides a hand icon from side to side in an endless loop, without taking touches from what lies
 * beneath. The effect drives one shared value and the animated style reads it, so the movement
 * needs no React renders.
 */
import {useAtomValue} from 'jotai';
import {useEffect} from 'react';
import {type StyleProp, StyleSheet, type ViewStyle} from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import {Icon} from '@/ui';
import {radius} from '@/ui/theme/tokens';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

import {tourStepAtom} from '../model/tourStep';

const SWIPE_DISTANCE = 25;
const easing = Easing.inOut(Easing.ease);

/** Hints that the card can be swiped to the left. */
export function AnimatedSwipeGesture({style}: {style?: StyleProp<ViewStyle>}) {
  const {surfaceOverlay} = useColors();
  const offset = useSharedValue(SWIPE_DISTANCE);
  useEffect(() => {
    // The hand rests 200 ms at 25, moves 50 to the left in 1000 ms and returns in 500 ms, so a
    // round takes 1700 ms.
    const toLeft = withDelay(200, withTiming(-SWIPE_DISTANCE, {duration: 1000, easing}));
    const back = withTiming(SWIPE_DISTANCE, {duration: 500, easing});
    // -1 repeats without end. Each round finishes at the offset where it began, so the restart
    // doesn't jump.
    offset.set(withRepeat(withSequence(toLeft, back), -1));
    return () => cancelAnimation(offset);
  }, [offset]);
  const handStyle = useAnimatedStyle(() => ({transform: [{translateX: offset.get()}]}));
  return (
    <Animated.View
      testID="AnimatedSwipeGesture"
      pointerEvents="none"
      style={[styles.box, {backgroundColor: surfaceOverlay}, style]}
    >
      <Animated.View style={handStyle}>
        <Icon name="SwipeLeftIcon" color="$textInvertPrimary" size={48} />
      </Animated.View>
    </Animated.View>
  );
}

/**
 * Renders nothing at other steps, including null.
 */
export const GuidedTourSwipeGesture = () =>
  useAtomValue(tourStepAtom) === 1 && <AnimatedSwipeGesture style={{width: '100%', height: '100%'}} />;

const styles = StyleSheet.create({
  box: {
    position: 'absolute',
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius[16],
  },
});
