import {
  cancelAnimation,
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

const getPercent = (elapsedMs: number, durationInSeconds: number) =>
  durationInSeconds > 0 ? Math.min(100, (elapsedMs / (durationInSeconds * 1000)) * 100) : 0;

/** A bar that fills with a timer's time, on the UI side: the timer's ticks don't move it. */
export function useTimerBar(durationInSeconds: number, initialElapsedTimeMs = 0) {
  const percent = useSharedValue(getPercent(initialElapsedTimeMs, durationInSeconds));
  const barStyle = useAnimatedStyle(() => ({width: `${percent.get()}%`}));
  const standAt = (elapsedMs: number, duration: number) => percent.set(getPercent(elapsedMs, duration));
  return {
    barStyle,
    standAt,
    /** From there to its end in the time that is left. */
    runFrom: (elapsedMs: number, duration: number) => {
      standAt(elapsedMs, duration);
      const timeLeft = Math.max(0, duration * 1000 - elapsedMs);
      // It tells the time: also for who wants less motion.
      percent.set(withTiming(100, {duration: timeLeft, easing: Easing.linear, reduceMotion: ReduceMotion.Never}));
    },
    stop: () => cancelAnimation(percent),
  };
}
