/*
 * Provides blinking placeholders, either a shape of a given size or a bar as high as a line of
 * text. Both are wrapped in `Blinking`, which starts an endless opacity animation on mount and
 * hides them from screen readers.
 */
import {type ReactNode, useEffect} from 'react';
import type {DimensionValue} from 'react-native';
import Animated, {useAnimatedStyle, useSharedValue, withRepeat, withTiming} from 'react-native-reanimated';

import {Stack, type StackProps} from '../layout/Stack';
import {Text, type TextProps} from '../text/Text';

/**
 * Milliseconds for one direction, so a full cycle of fading out and in takes 2050 ms.
 */
const BLINK_DURATION = 1025;
const PLACEHOLDER_COLOR = '#e5e5e5';

/** Repeatedly fades an opacity of 1 to 0.3 and back. */
export function skeletonBlinkAnimationSequence() {
  'worklet';
  // -1 repeats without end, and `true` reverses every second pass, so the opacity doesn't jump
  // from 0.3 back to 1.
  return withRepeat(withTiming(0.3, {duration: BLINK_DURATION}), -1, true);
}

function Blinking({children}: {children: ReactNode}) {
  const opacity = useSharedValue(1);
  useEffect(() => {
    opacity.set(skeletonBlinkAnimationSequence());
  }, [opacity]);
  const style = useAnimatedStyle(() => ({opacity: opacity.get()}));
  return (
    <Animated.View aria-hidden style={style}>
      {children}
    </Animated.View>
  );
}

interface SkeletonProps extends Omit<StackProps, 'children'> {
  size?: number | `$${number}`;
  circular?: boolean;
}

/**
 * `size` sets both sides, but a width or height in `props` overrides it. The colour comes last, so
 * callers can't change it.
 */
function SkeletonShape({size, circular, ...props}: SkeletonProps) {
  const side = size as StackProps['width'];
  return (
    <Blinking>
      <Stack
        width={side}
        height={side}
        borderRadius={circular ? 9999 : undefined}
        {...props}
        backgroundColor={PLACEHOLDER_COLOR}
      />
    </Blinking>
  );
}

interface SkeletonTextProps extends Omit<TextProps, 'width' | 'children'> {
  width?: DimensionValue;
}

/** As high as one line of the given text variant. */
export function SkeletonText({width = '100%', ...text}: SkeletonTextProps) {
  // The invisible text only gives the bar its height. Its opacity follows the spread, so `text`
  // can't make it visible.
  return (
    <Blinking>
      <Stack width={width} backgroundColor={PLACEHOLDER_COLOR} borderRadius="$4">
        <Text {...text} opacity={0}>
          VUI
        </Text>
      </Stack>
    </Blinking>
  );
}

export const Skeleton = Object.assign(SkeletonShape, {Text: SkeletonText});
