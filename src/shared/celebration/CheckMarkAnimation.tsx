/*
 * Shows a check mark with two texts and closes the backdrop around it. Two timers start on
 * mounting: one plays the animation after 725 ms, the other hides the backdrop after 2725 ms.
 * Meanwhile, the instance is counted in `activeCount`, which `isCelebrating` reads.
 */
import {useEffect, useLayoutEffect, useRef} from 'react';
import {StyleSheet, useWindowDimensions} from 'react-native';
import Animated, {BounceIn, FadeInUp, FadeOutDown} from 'react-native-reanimated';

import {LottiePlayer} from '@/platform/lottiePlayer';
import type {LottiePlayerHandle} from '@/platform/lottiePlayer.types';
import {Text, YStack} from '@/ui';
import {AnimatedBackdrop} from '@/ui/overlays/AnimatedBackdrop';

import {useCheckMark} from './animations';

const PLAY_AFTER_MS = 725;
const DURATION_MS = 2000;

/**
 * A count instead of a flag, because instances can overlap: when one of two unmounts, it drops
 * from 2 to 1 and `isCelebrating` stays true.
 */
let activeCount = 0;

/** Check it to avoid a second celebration for the same thing, such as the task that a workout completes. */
export const isCelebrating = () => activeCount > 0;

interface CheckMarkAnimationProps {
  title: string;
  description: string;
}

/** Closes automatically. Usage: `AnimatedBackdrop.show({content: <CheckMarkAnimation … />})`. */
export function CheckMarkAnimation({title, description}: CheckMarkAnimationProps) {
  const {width} = useWindowDimensions();
  const animation = useCheckMark();
  const player = useRef<LottiePlayerHandle>(null);

  // Layout effects run before the normal effects of the same commit, so those already see the new
  // count.
  useLayoutEffect(() => {
    activeCount += 1;
    return () => {
      activeCount -= 1;
    };
  }, []);
  useEffect(() => {
    const start = setTimeout(() => player.current?.play(), PLAY_AFTER_MS);
    const end = setTimeout(AnimatedBackdrop.hide, PLAY_AFTER_MS + DURATION_MS);
    // Without this, an instance that was closed early would later hide a backdrop that shows
    // something else.
    return () => {
      clearTimeout(start);
      clearTimeout(end);
    };
  }, []);

  // The speed fits the animation into `DURATION_MS`. For example, 90 frames at 30 per second last
  // 3 seconds, and 3 * 0.5 gives a speed of 1.5, which plays them in 2 seconds.
  return (
    <YStack ai="center" gap="$16" px="$16" accessibilityLiveRegion="polite" pointerEvents="none">
      <Animated.View entering={BounceIn.delay(100).duration(1000)} exiting={FadeOutDown} style={styles.box}>
        {animation && (
          <LottiePlayer
            ref={player}
            source={animation}
            speed={((animation.op - animation.ip) / animation.fr) * (1000 / DURATION_MS)}
            style={{height: width, width: (width * animation.w) / animation.h, transform: [{translateX: 5}]}}
          />
        )}
      </Animated.View>
      <Animated.View entering={FadeInUp.delay(200)} exiting={FadeOutDown}>
        <Text variant="title2" color="$white" textAlign="center">
          {title}
        </Text>
      </Animated.View>
      <Animated.View entering={FadeInUp.delay(250)} exiting={FadeOutDown}>
        <Text color="$white" textAlign="center">
          {description}
        </Text>
      </Animated.View>
    </YStack>
  );
}

/**
 * The player is as tall as the window is wide. The fixed height lets it extend beyond the box
 * without pushing the texts down.
 */
const styles = StyleSheet.create({box: {height: 200, alignItems: 'center', justifyContent: 'center'}});
