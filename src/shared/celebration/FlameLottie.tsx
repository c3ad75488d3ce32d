import {useEffect, useRef, useState} from 'react';
import {StyleSheet, type ViewStyle} from 'react-native';
import Animated, {useAnimatedStyle, useSharedValue, withDelay, withSequence, withTiming} from 'react-native-reanimated';

import {LottiePlayer} from '@/platform/lottiePlayer';
import type {LottiePlayerHandle} from '@/platform/lottiePlayer.types';
import {WINDOW_WIDTH} from '@/platform/windowSize';
import {Stack} from '@/ui';

import {useFlame, useSnowflake} from './animations';

const FLAME_HEIGHT = 200;
/** Duration of each growth step, and of each pause in between. */
const CHANGE_DURATION = 240;
const FLAME_DELAY_MS = 2 * CHANGE_DURATION;
const SPARKLES_DELAY_MS = 5 * CHANGE_DURATION;

interface TimedPlayerProps {
  source: object;
  startsAt: number;
  speed?: number;
  style: ViewStyle;
}

/** Starts at a fixed time, even if the animation loads late. */
function DelayedPlayer({startsAt, ...props}: TimedPlayerProps) {
  const player = useRef<LottiePlayerHandle>(null);
  useEffect(() => {
    const timer = setTimeout(() => player.current?.play(), startsAt - Date.now());
    return () => clearTimeout(timer);
  }, [startsAt]);
  return <LottiePlayer ref={player} isLooping {...props} />;
}

/** The front grows in three steps and then starts to move. The sparkles behind it follow once it is fully grown. */
function GrowingAnimation({front, backdrop}: {front?: object; backdrop?: object}) {
  const [mountedAt] = useState(Date.now);
  const height = useSharedValue(0);
  useEffect(() => {
    const growTo = (part: number) => withTiming(part * FLAME_HEIGHT, {duration: CHANGE_DURATION});
    height.set(
      withSequence(growTo(0.5), withDelay(CHANGE_DURATION, growTo(0.7)), withDelay(CHANGE_DURATION, growTo(1))),
    );
  }, [height]);
  const style = useAnimatedStyle(() => ({height: height.get()}));

  return (
    <Stack height={FLAME_HEIGHT} ai="center" jc="flex-end" aria-hidden importantForAccessibility="no-hide-descendants">
      {backdrop && (
        <DelayedPlayer source={backdrop} startsAt={mountedAt + SPARKLES_DELAY_MS} speed={0.5} style={styles.backdrop} />
      )}
      <Animated.View style={style}>
        {front && <DelayedPlayer source={front} startsAt={mountedAt + FLAME_DELAY_MS} style={styles.front} />}
      </Animated.View>
    </Stack>
  );
}

export const FlameLottie = () => <GrowingAnimation {...useFlame()} />;

/** For a streak that continues despite a missed day. */
export const SnowflakeLottie = () => <GrowingAnimation {...useSnowflake()} />;

const styles = StyleSheet.create({
  backdrop: {position: 'absolute', bottom: 0, width: 0.8 * WINDOW_WIDTH},
  front: {height: '100%'},
});
