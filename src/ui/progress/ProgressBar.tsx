/*
 * Draws a horizontal bar whose filled part follows a percentage. A new `progress` runs an effect
 * that animates the shared width and opacity, which the animated style reads without rendering
 * again. A bar that mounts with a number slides in, while one without a number starts empty and
 * announces no value. A `style` from the caller takes the place of the animated one.
 */
import {type ComponentProps, useEffect, useRef, useState} from 'react';
import {StyleSheet} from 'react-native';
import Animated, {
  Easing,
  SlideInLeft,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';

import {IS_IOS} from '@/platform/target';

import {getAccessibleName} from '../getAccessibilityProps';
import {Stack} from '../layout/Stack';
import {resolveColor} from '../theme/styleProps';
import {type ColorToken, radius} from '../theme/tokens';
import {useColors} from '../theme/VexiaThemeProvider';

const HEIGHT = 8;
const MS_PER_PERCENT = 20;
/** An empty bar shrinks to this width before it fades out. */
const MIN_PERCENT = 0.5;

const getVisiblePercent = (progress: number) => (progress === 0 && !IS_IOS ? MIN_PERCENT : progress);
/**
 * On iOS an empty bar stays opaque at zero width; elsewhere it fades out.
 */
const isVisible = (progress: number) => IS_IOS || progress > 0;

interface ProgressBarProps {
  /** In percent. */
  progress?: number | null;
  progressColor?: ColorToken;
  /** An animated style for the filled part, which replaces `progress`. */
  style?: ComponentProps<typeof Animated.View>['style'];
  accessibilityLabel?: string;
}

/** Changes are animated at a constant speed. */
export function ProgressBar({
  progress,
  progressColor = '$progressPrimary',
  style,
  accessibilityLabel = getAccessibleName('progress'),
}: ProgressBarProps) {
  const colors = useColors();
  const percent = progress ?? 0;
  // The percentage last animated to. The first run of the effect finds no difference and leaves
  // the entrance alone.
  const previous = useRef(percent);
  const filled = useSharedValue(getVisiblePercent(percent));
  const opacity = useSharedValue(isVisible(percent) ? 1 : 0);

  useEffect(() => {
    // Going from 20 to 50 percent takes 30 × 20 = 600 ms.
    const duration = Math.abs(percent - previous.current) * MS_PER_PERCENT;
    if (duration === 0) return;
    previous.current = percent;
    filled.set(withTiming(getVisiblePercent(percent), {duration, easing: Easing.linear}));
    // The fade waits until the bar has shrunk, whereas a bar that fills again is opaque at once.
    opacity.set(isVisible(percent) ? 1 : withDelay(duration, withTiming(0, {duration: 50})));
  }, [percent, filled, opacity]);

  const ownStyle = useAnimatedStyle(() => ({width: `${filled.get()}%`, opacity: opacity.get()}));
  // State keeps the entrance of the first render, so later progress doesn't change it. At 40
  // percent it lasts 800 ms.
  const [entrance] = useState(() =>
    progress == null
      ? undefined
      : SlideInLeft.delay(100)
          .duration(progress * MS_PER_PERCENT)
          .easing(Easing.bezier(0.85, 0, 0.15, 1)),
  );

  return (
    <Stack
      accessible
      role="progressbar"
      aria-label={accessibilityLabel}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={progress == null ? undefined : Math.round(progress)}
      width="100%"
      height={HEIGHT}
      borderRadius="$4"
      overflow="hidden"
      backgroundColor="$progressBackground"
    >
      <Animated.View
        entering={entrance}
        style={[styles.filled, {backgroundColor: resolveColor(progressColor, colors)}, style ?? ownStyle]}
      />
    </Stack>
  );
}

const styles = StyleSheet.create({
  filled: {position: 'absolute', left: 0, height: HEIGHT, borderRadius: radius[4]},
});
