import {StyleSheet} from 'react-native';
import Animated, {type SharedValue, useAnimatedProps} from 'react-native-reanimated';
import Svg, {Circle} from 'react-native-svg';

const AnimatedCircle = Animated.createAnimatedComponent(Circle);

/** A shorter one would be a dot. */
const MIN_ARC = 1;

interface AnimatedArcProps {
  diameter: number;
  lineWidth: number;
  color: string;
  /** Where it begins, in degrees clockwise from the top. */
  rotation: number;
  /** In degrees. */
  arcSweepAngle: number;
  /** From 0, nothing, to 1, the whole arc. */
  progress: SharedValue<number>;
}

/** A part of a ring that grows from its beginning. */
export function AnimatedArc({diameter, lineWidth, color, rotation, arcSweepAngle, progress}: AnimatedArcProps) {
  const radius = (diameter - lineWidth) / 2;
  const around = 2 * Math.PI * radius;
  const length = (Math.min(arcSweepAngle, 360) / 360) * around;
  const grown = useAnimatedProps(() => ({strokeDashoffset: length * (1 - progress.get())}));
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
        strokeDasharray={[length, around]}
        animatedProps={grown}
      />
    </Svg>
  );
}
