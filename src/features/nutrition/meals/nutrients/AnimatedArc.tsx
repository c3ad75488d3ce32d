/*
 * Draws one arc of a ring as an SVG circle with a single visible dash. The dash offset follows a
 * shared progress value, so the arc grows without a React render per frame. An SVG circle starts
 * at the right, hence the 90 degrees taken off the rotation.
 */
import {StyleSheet} from 'react-native';
import Animated, {type SharedValue, useAnimatedProps} from 'react-native-reanimated';
import Svg, {Circle} from 'react-native-svg';

const AnimatedCircle = Animated.createAnimatedComponent(Circle);

/** In degrees. A shorter arc would look like a dot. */
const MIN_ARC = 1;

interface AnimatedArcProps {
  diameter: number;
  lineWidth: number;
  color: string;
  /** The start, in degrees clockwise from the top. */
  rotation: number;
  /** In degrees. */
  arcSweepAngle: number;
  /** From 0 (hidden) to 1 (complete). */
  progress: SharedValue<number>;
}

export function AnimatedArc({diameter, lineWidth, color, rotation, arcSweepAngle, progress}: AnimatedArcProps) {
  // The stroke is centred on the path: with 140 and 11 the radius is 64.5, and the outer edge is
  // at 70, just inside the box.
  const radius = (diameter - lineWidth) / 2;
  const circumference = 2 * Math.PI * radius;
  // A sweep of 90 degrees on that ring gives a dash of about 101 out of 405. The round caps add
  // half the line width at both ends.
  const length = (Math.min(arcSweepAngle, 360) / 360) * circumference;
  const animatedProps = useAnimatedProps(() => ({strokeDashoffset: length * (1 - progress.get())}));
  // Has to stay below the hook, which must run on every render.
  if (arcSweepAngle < MIN_ARC) return null;
  return (
    <Svg
      width={diameter}
      height={diameter}
      style={[StyleSheet.absoluteFill, {transform: [{rotate: `${rotation - 90}deg`}]}]}
    >
      <AnimatedCircle
        cx={diameter / 2}
        cy={diameter / 2}
        r={radius}
        fill="none"
        stroke={color}
        strokeWidth={lineWidth}
        strokeLinecap="round"
        strokeDasharray={[length, circumference]}
        animatedProps={animatedProps}
      />
    </Svg>
  );
}
