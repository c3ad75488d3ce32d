/*
 * Draws a circular progress indicator from two SVG circles with the same geometry, a background
 * ring and an arc on top. The percentage is clamped to a fraction, which is reported to screen
 * readers at once, while a shared value moves towards it over 500 ms and drives the arc. Children
 * are laid out over the drawing, as the SVG is positioned absolutely.
 */
import {type ReactNode, useEffect} from 'react';
import {StyleSheet} from 'react-native';
import Animated, {useAnimatedProps, useSharedValue, withTiming} from 'react-native-reanimated';
import Svg, {Circle} from 'react-native-svg';

import {getAccessibleName} from '../getAccessibilityProps';
import {Square} from '../layout/Stack';
import {useColors} from '../theme/VexiaThemeProvider';

const AnimatedCircle = Animated.createAnimatedComponent(Circle);

interface ProgressCircleProps {
  /** In percent. */
  progress: number;
  size: number;
  /** Line width. */
  width: number;
  /** Colour of the filled part. */
  tintColor?: string;
  backgroundColor?: string;
  /** In degrees, clockwise from the top. */
  rotation?: number;
  lineCap?: 'butt' | 'round' | 'square';
  accessibilityLabel?: string;
  children?: ReactNode;
}

export function ProgressCircle({
  progress,
  size,
  width,
  tintColor,
  backgroundColor,
  rotation = 0,
  lineCap = 'round',
  accessibilityLabel = getAccessibleName('progress'),
  children,
}: ProgressCircleProps) {
  const colors = useColors();
  // Clamped to keep the dash offset between 0 and the full length: 130 counts as 1, and -5 as 0.
  const fraction = Math.min(Math.max(progress / 100, 0), 1);
  // Starts at the first fraction, so a newly mounted circle shows its value without growing from
  // 0.
  const filled = useSharedValue(fraction);
  useEffect(() => {
    filled.set(withTiming(fraction, {duration: 500}));
  }, [fraction, filled]);

  // A stroke is centred on its path. With size 100 and width 10, the radius is 45 and the outer
  // edge ends exactly at 50.
  const radius = (size - width) / 2;
  const length = 2 * Math.PI * radius;
  // Dash and gap are both as long as the circumference, so the offset hides the unfilled rest. At
  // 0.25, three quarters of the length are shifted out of view.
  const arc = useAnimatedProps(() => ({
    strokeDashoffset: length * (1 - filled.get()),
    // With round caps, an empty arc would show a dot.
    strokeOpacity: filled.get() > 0 ? 1 : 0,
  }));
  const ring = {cx: size / 2, cy: size / 2, r: radius, strokeWidth: width, fill: 'none'};

  // SVG circles begin at the right, so the drawing is turned by -90 degrees to make `rotation`
  // count from the top.
  return (
    <Square
      size={size}
      accessible
      role="progressbar"
      aria-label={accessibilityLabel}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(fraction * 100)}
    >
      <Svg width={size} height={size} style={[StyleSheet.absoluteFill, {transform: [{rotate: `${rotation - 90}deg`}]}]}>
        <Circle {...ring} stroke={backgroundColor ?? colors.progressBackground} />
        <AnimatedCircle
          {...ring}
          stroke={tintColor ?? colors.progressPrimary}
          strokeLinecap={lineCap}
          strokeDasharray={[length, length]}
          animatedProps={arc}
        />
      </Svg>
      {children}
    </Square>
  );
}
