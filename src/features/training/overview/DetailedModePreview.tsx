/*
 * Draws a looping preview of a carousel: four slides in a row move left and back while isSelected
 * is true, and glide back to the first slide once it is false. A single shared value, position,
 * tells which slide is in front. DetailedModePreview animates it, and the slides derive their
 * shift, scale and opacity from it in animated styles, so that the motion needs no React render.
 */
import {useEffect} from 'react';
import {StyleSheet, View} from 'react-native';
import Animated, {
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import Svg, {Path, Rect} from 'react-native-svg';

import {useColors} from '@/ui/theme/VexiaThemeProvider';

const SLIDE_WIDTH = 60;
const SLIDE_HEIGHT = 90;
const SLIDING_DELAY = 500;
const SLIDING_DURATION = 800;

/** The style of each slide while the first, second and third one is in front. */
const SLIDES = [
  {scale: [1, 0.9, 0.8], opacity: [1, 0.5, 0.5]},
  {scale: [0.9, 1, 0.8], opacity: [0.5, 1, 0.5]},
  {scale: [0.8, 0.9, 1], opacity: [0.5, 0.5, 1]},
  {scale: [0.7, 0.8, 0.9], opacity: [0.7, 0.7, 0.7]},
];

/**
 * Waits 500 ms and then moves for 800 ms, so a round of four steps lasts 4 × 1300 = 5200 ms.
 */
const slideTo = (position: number) => withDelay(SLIDING_DELAY, withTiming(position, {duration: SLIDING_DURATION}));

export function DetailedModePreview({isSelected}: {isSelected: boolean}) {
  const position = useSharedValue(0);
  useEffect(() => {
    // A new animation replaces the running one, so deselecting ends the endless repeat (-1) and
    // glides to 0 from wherever the row is.
    position.set(
      isSelected
        ? withRepeat(withSequence(slideTo(1), slideTo(2), slideTo(1), slideTo(0)), -1)
        : withTiming(0, {duration: 1000}),
    );
  }, [isSelected, position]);
  return (
    <View style={styles.row}>
      {SLIDES.map((slide, index) => (
        <DetailedSlide key={index} {...slide} position={position} />
      ))}
    </View>
  );
}

interface DetailedSlideProps {
  scale: number[];
  opacity: number[];
  position: SharedValue<number>;
}

function DetailedSlide({scale, opacity, position}: DetailedSlideProps) {
  const {surfacePrimary, borderSecondary} = useColors();
  // The row shifts by one slide width per position. At 1.5 the shift is -90, the second slide has
  // scale 0.9 and the third 0.95. The translation stands before the scale, so the shift itself
  // isn't scaled.
  const style = useAnimatedStyle(() => {
    const at = position.get();
    return {
      opacity: interpolate(at, [0, 1, 2], opacity),
      transform: [{translateX: -SLIDE_WIDTH * at}, {scale: interpolate(at, [0, 1, 2], scale)}],
    };
  });
  return (
    <Animated.View style={style}>
      <Svg width={SLIDE_WIDTH} height={SLIDE_HEIGHT} viewBox="0 0 60 90" fill="none">
        <Rect x={0.5} y={0.5} width={59} height={89} rx={8} fill={surfacePrimary} stroke={borderSecondary} />
        <Path d="M25 31.5v15l12-7.5z" stroke={borderSecondary} strokeWidth={2} strokeLinejoin="round" />
        <Rect x={8} y={68} width={44} height={12} rx={4} fill={borderSecondary} />
      </Svg>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  // As wide as one slide, so that the first one is centred and the others are to its right.
  row: {flexDirection: 'row', width: SLIDE_WIDTH, height: '100%', alignSelf: 'center', alignItems: 'center'},
});
