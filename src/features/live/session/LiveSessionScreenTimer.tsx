/*
 * Shows the running time of a session, counted from the moment getTimerStart picks.
 */
import {useEffect, useState} from 'react';

import {formatDuration} from '@/shared/formatting';
import {Text, XStack} from '@/ui';

import {getTimerStart} from './sessionState';

/**
 * Ticking more often than once a second keeps the display close to the real second.
 */
const TICK_MS = 100;

/** A separate component, so that only the timer re-renders every second. */
export function LiveSessionScreenTimer({liveSessionStartedAt, isCoach}: TimerProps) {
  // Taken once on mount, so later renders don't move the start.
  const [seenAt] = useState(Date.now);
  const start = getTimerStart(liveSessionStartedAt, seenAt);
  const [seconds, setSeconds] = useState(0);
  useEffect(() => {
    // Computed from the clock, so late ticks add no error: 1,500 ms gives 1.
    const tick = () => setSeconds(Math.max(0, Math.floor((Date.now() - start) / 1000)));
    const timer = setInterval(tick, TICK_MS);
    return () => clearInterval(timer);
  }, [start]);
  return (
    <XStack bg={isCoach ? '$badgePrimary' : '$white'} br="$8" px="$8" py="$4">
      <Text variant="subtitle2Bold" color={isCoach ? '$white' : '$black'} style={{fontVariant: ['tabular-nums']}}>
        {formatDuration(seconds * 1000)}
      </Text>
    </XStack>
  );
}

interface TimerProps {
  liveSessionStartedAt: string | number | null | undefined;
  isCoach: boolean;
}
