import {useLayoutEffect} from 'react';
import {Easing, ReduceMotion, useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated';

import type {useTimer} from './useTimer';

/** Animates a progress bar on the UI thread, so it doesn't depend on the timer's ticks. */
export function useTimerBar(timer: ReturnType<typeof useTimer>, durationInSeconds: number) {
  const {isPlaying, isPaused, remainingTimeSeconds, getElapsedTimeMs} = timer;
  const durationMs = durationInSeconds * 1000;
  const stoppedMs = isPlaying || isPaused ? null : durationMs - remainingTimeSeconds * 1000;
  const percent = useSharedValue(0);
  useLayoutEffect(() => {
    const elapsedMs = stoppedMs ?? getElapsedTimeMs();
    percent.set(durationMs > 0 ? Math.min(100, (elapsedMs / durationMs) * 100) : 0);
    if (!isPlaying) return;
    const duration = Math.max(0, durationMs - elapsedMs);
    // The bar displays the time, so it must move even with reduced motion.
    percent.set(withTiming(100, {duration, easing: Easing.linear, reduceMotion: ReduceMotion.Never}));
  }, [isPlaying, stoppedMs, durationMs, getElapsedTimeMs, percent]);
  return useAnimatedStyle(() => ({width: `${percent.get()}%`}));
}
