import {useLayoutEffect} from 'react';
import {Easing, ReduceMotion, useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated';

import type {useTimer} from './useTimer';

/** A bar that fills with a timer's time, on the UI side: the timer's ticks don't move it. */
export function useTimerBar(timer: ReturnType<typeof useTimer>, durationInSeconds: number) {
  const {isPlaying, isPaused, remainingTimeSeconds, getElapsedTimeMs} = timer;
  const durationMs = durationInSeconds * 1000;
  const stoppedAtMs = isPlaying || isPaused ? null : durationMs - remainingTimeSeconds * 1000;
  const percent = useSharedValue(0);
  useLayoutEffect(() => {
    const elapsedMs = stoppedAtMs ?? getElapsedTimeMs();
    percent.set(durationMs > 0 ? Math.min(100, (elapsedMs / durationMs) * 100) : 0);
    if (!isPlaying) return;
    const duration = Math.max(0, durationMs - elapsedMs);
    // It tells the time: also for who wants less motion.
    percent.set(withTiming(100, {duration, easing: Easing.linear, reduceMotion: ReduceMotion.Never}));
  }, [isPlaying, stoppedAtMs, durationMs, getElapsedTimeMs, percent]);
  return useAnimatedStyle(() => ({width: `${percent.get()}%`}));
}
