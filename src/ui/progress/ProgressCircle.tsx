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
  /** Diameter. */
  size: number;
  /** Of the line. */
  width: number;
  /** Colour of the filled arc. */
  tintColor?: string;
  /** Colour of the rest of the ring. */
  backgroundColor?: string;
  /** In degrees, clockwise from the top. */
  rotation?: number;
  lineCap?: 'butt' | 'round' | 'square';
  accessibilityLabel?: string;
  children?: ReactNode;
}

/** A ring, filled clockwise, around its content. */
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
  const share = Math.min(Math.max(progress / 100, 0), 1);
  const filled = useSharedValue(share);
  useEffect(() => {
    filled.set(withTiming(share, {duration: 500}));
  }, [share, filled]);

  const radius = (size - width) / 2;
  const length = 2 * Math.PI * radius;
  const arc = useAnimatedProps(() => ({
    strokeDashoffset: length * (1 - filled.get()),
    // A round cap would leave a dot on an empty ring.
    strokeOpacity: filled.get() > 0 ? 1 : 0,
  }));
  const ring = {cx: size / 2, cy: size / 2, r: radius, strokeWidth: width, fill: 'none'};

  return (
    <Square
      size={size}
      accessible
      role="progressbar"
      aria-label={accessibilityLabel}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(share * 100)}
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
