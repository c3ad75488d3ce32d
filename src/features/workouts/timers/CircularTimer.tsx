/*
 * Draws a ring with the time in its centre, driven by a timer that `isPlaying` starts and pauses.
 * Ticks are reduced to full seconds before they reach `onUpdate`, while the text and the ring are
 * derived from the remaining time on each render. The same numbers serve both directions;
 * `isCountDown` only chooses which of them is shown.
 */
import {useEffect, useRef} from 'react';
import {StyleSheet} from 'react-native';

import {formatDuration} from '@/shared/formatting';
import {useTimer} from '@/shared/timers';
import {Stack, YStack} from '@/ui';
import {LegacyText, useCoachTheme} from '@/ui/legacy';
import {ProgressCircle} from '@/ui/progress/ProgressCircle';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

/**
 * Exported so that the surrounding screen can reserve the same height during the count-in, and the
 * layout doesn't jump when the ring appears.
 */
export const RING_SIZE = 240;
const RING_WIDTH = 14;

export interface CircularTimerProps {
  /** All times are in seconds. */
  duration: number;
  /** With 0, the timer completes immediately. */
  initialRemainingTime?: number;
  label: string;
  isPlaying: boolean;
  /** Shows the remaining time and a ring that fills. Otherwise the elapsed time and a ring that empties. */
  isCountDown: boolean;
  onComplete: () => void;
  /** Called whenever the remaining full seconds change. */
  onUpdate?: (remaining: number) => void;
}

/** Keeps counting while the app is in the background. */
export function CircularTimer({
  duration,
  initialRemainingTime = duration,
  label,
  isPlaying,
  isCountDown,
  onComplete,
  onUpdate,
}: CircularTimerProps) {
  const {surfacePrimary} = useColors();
  const {primaryHighlight} = useCoachTheme().colors;
  // Undefined at first, so the first tick is reported whatever its value is.
  const lastReported = useRef<number>(undefined);
  // The timer takes elapsed rather than remaining time: with 50 of 60 seconds left, it starts at
  // 10,000 ms. With -5 of 30 left, it starts at 35,000 ms, past its end.
  const {start, pause, remainingTimeSeconds} = useTimer({
    durationInSeconds: duration,
    initialElapsedTimeMs: (duration - initialRemainingTime) * 1000,
    onTick: elapsedMs => {
      // Rounds to the nearest second: of 60 seconds, 10,400 ms leave 50 and 10,600 ms leave 49. A
      // timer past its end reports 0, not a negative number.
      const remaining = Math.max(0, duration - Math.round(elapsedMs / 1000));
      // Several ticks can fall into the same second. Callers rely on one call per value, for
      // instance to ring a bell at 0.
      if (remaining === lastReported.current) return;
      lastReported.current = remaining;
      onUpdate?.(remaining);
    },
    onComplete,
  });
  useEffect(() => {
    if (isPlaying) start();
    else pause();
  }, [isPlaying, start, pause]);

  // Without the limit, a timer past its end would show more elapsed time than its duration.
  const remaining = Math.max(0, remainingTimeSeconds);
  const elapsed = duration - remaining;
  const text = formatDuration((isCountDown ? remaining : elapsed) * 1000);
  return (
    <Stack w={RING_SIZE} h={RING_SIZE}>
      <Stack style={styles.counterClockwise}>
        <ProgressCircle
          progress={((isCountDown ? elapsed : remaining) / duration) * 100}
          size={RING_SIZE}
          width={RING_WIDTH}
          tintColor={primaryHighlight}
          backgroundColor={surfacePrimary}
          accessibilityLabel={label}
        />
      </Stack>
      <YStack style={StyleSheet.absoluteFill} ai="center" jc="center" px={2 * RING_WIDTH} pointerEvents="none">
        <LegacyText
          // With hours, the text is wider than the ring.
          fontSize={text.length > 5 ? 40 : 50}
          lineHeight={60}
          fontWeight="$medium"
          fontVariant={['tabular-nums']}
          accessibilityRole="timer"
          maxFontSizeMultiplier={1.2}
        >
          {text}
        </LegacyText>
        <LegacyText
          color="text.secondaryText"
          fontVariant={['tabular-nums']}
          textAlign="center"
          maxFontSizeMultiplier={1.5}
        >
          {label}
        </LegacyText>
      </YStack>
    </Stack>
  );
}

/**
 * Mirrors the ring, which reverses its direction. The texts lie outside the mirrored element, so
 * they stay readable.
 */
const styles = StyleSheet.create({counterClockwise: {transform: [{scaleX: -1}]}});
