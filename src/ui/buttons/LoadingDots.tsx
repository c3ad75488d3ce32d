import {StyleSheet} from 'react-native';
import Animated, {css} from 'react-native-reanimated';

const SWING_MS = 400;

/** A CSS animation, so it keeps running while the JS thread is busy. */
const swing = (from: number, to: number, delay = 0) =>
  ({
    animationName: {from: {transform: [{translateY: from}]}, to: {transform: [{translateY: to}]}},
    animationDuration: SWING_MS,
    animationDelay: delay,
    animationTimingFunction: 'ease-in-out',
    animationIterationCount: 'infinite',
    animationDirection: 'alternate',
  }) as const;

// The outer dots move in opposite directions. The middle one moves half as far, with a delay.
const dots = [swing(4, -4), swing(2, -2, SWING_MS / 2), swing(-4, 4)];

/** Covers the button's content while it loads. */
export function LoadingDots({color}: {color: string}) {
  return (
    <Animated.View style={[StyleSheet.absoluteFill, styles.row]}>
      {dots.map((motion, index) => (
        <Animated.View key={index} style={[styles.dot, {backgroundColor: color}, motion]} />
      ))}
    </Animated.View>
  );
}

const styles = css.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    pointerEvents: 'none',
    animationName: {from: {opacity: 0, transform: [{translateY: 12}]}},
    animationDuration: 500,
    animationTimingFunction: 'ease-out',
  },
  dot: {width: 8, height: 8, borderRadius: 4},
});
