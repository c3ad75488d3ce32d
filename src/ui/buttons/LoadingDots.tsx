import {StyleSheet} from 'react-native';
import Animated, {css} from 'react-native-reanimated';

const BEAT = 400;

/** Swings between two heights without end, on the UI side. */
const swing = (from: number, to: number, delay = 0) =>
  ({
    animationName: {from: {transform: [{translateY: from}]}, to: {transform: [{translateY: to}]}},
    animationDuration: BEAT,
    animationDelay: delay,
    animationTimingFunction: 'ease-in-out',
    animationIterationCount: 'infinite',
    animationDirection: 'alternate',
  }) as const;

// The outer dots move against each other; the middle one half as far, a quarter of a cycle late.
const dots = [swing(4, -4), swing(2, -2, BEAT / 2), swing(-4, 4)];

/** Lies over a button's content while the button is busy. */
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
