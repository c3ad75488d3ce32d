import {useEffect, useRef, useState} from 'react';
import {StyleSheet, type ViewStyle} from 'react-native';
import Animated, {useAnimatedStyle, useSharedValue, withDelay, withSequence, withTiming} from 'react-native-reanimated';

import {LottiePlayer} from '@/platform/lottiePlayer';
import type {LottiePlayerHandle} from '@/platform/lottiePlayer.types';
import {WINDOW_WIDTH} from '@/platform/windowSize';
import {Stack} from '@/ui';

import {useFlame, useSnowflake} from './drawings';

const FLAME_HEIGHT = 200;
/** How long each of the three steps of growth takes, and each pause between them. */
const CHANGE_DURATION = 240;
const FLICKERS_AFTER_MS = 2 * CHANGE_DURATION;
const SPARKLES_AFTER_MS = 5 * CHANGE_DURATION;

interface TimedPlayerProps {
  source: object;
  startsAt: number;
  speed?: number;
  style: ViewStyle;
}

/** Stands still until its time has come, also when the drawing arrives late. */
function TimedPlayer({startsAt, ...props}: TimedPlayerProps) {
  const player = useRef<LottiePlayerHandle>(null);
  useEffect(() => {
    const timer = setTimeout(() => player.current?.play(), startsAt - Date.now());
    return () => clearTimeout(timer);
  }, [startsAt]);
  return <LottiePlayer ref={player} isLooping {...props} />;
}

/** What stands in front rises in three steps, then moves; the sparkles behind follow when it has its full height. */
function RisingDrawing({front, backdrop}: {front?: object; backdrop?: object}) {
  const [shownAt] = useState(Date.now);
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
        <TimedPlayer source={backdrop} startsAt={shownAt + SPARKLES_AFTER_MS} speed={0.5} style={styles.backdrop} />
      )}
      <Animated.View style={style}>
        {front && <TimedPlayer source={front} startsAt={shownAt + FLICKERS_AFTER_MS} style={styles.front} />}
      </Animated.View>
    </Stack>
  );
}

/** Celebrates a streak, above the words. */
export const FlameLottie = () => <RisingDrawing {...useFlame()} />;

/** Stands for a streak that a missed day doesn't end. */
export const SnowflakeLottie = () => <RisingDrawing {...useSnowflake()} />;

const styles = StyleSheet.create({
  backdrop: {position: 'absolute', bottom: 0, width: 0.8 * WINDOW_WIDTH},
  front: {height: '100%'},
});
