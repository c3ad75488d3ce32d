import {useEffect, useLayoutEffect, useState} from 'react';

export interface TimerOptions {
  /** May change while the timer runs. */
  durationInSeconds: number;
  /** Told the measured time, which can be a little more than the duration. */
  onComplete: (elapsedMs: number) => void;
  /** Where the first start begins. */
  initialElapsedTimeMs?: number;
  /** Told whenever the shown time changes. */
  onTick?: (elapsedMs: number) => void;
}

/**
 * Counts seconds against the clock: a timer that was held back, as while the phone sleeps, catches up with its next tick. It
 * ends with its component.
 */
export function useTimer(options: TimerOptions) {
  const {durationInSeconds, initialElapsedTimeMs = 0} = options;
  const [shownMs, setShownMs] = useState(initialElapsedTimeMs);
  const [phase, setPhase] = useState<Phase>('stopped');
  const [timer] = useState(() => createTimer(options, {show: setShownMs, enter: setPhase}));
  useLayoutEffect(() => timer.update(options));
  useEffect(() => timer.cancel, [timer]);

  const remainingTimeSeconds = durationInSeconds - Math.round(shownMs / 1000);
  return {
    getElapsedTimeMs: timer.getElapsedTimeMs,
    getRemainingTimeMs: timer.getRemainingTimeMs,
    remainingTimeSeconds,
    hasEnded: remainingTimeSeconds <= 0,
    isPlaying: phase === 'playing',
    isPaused: phase === 'paused',
    /** Where the timer is at this moment, also before the component has drawn it. */
    getPhase: timer.getPhase,
    start: timer.start,
    pause: timer.pause,
    reset: timer.reset,
  };
}

type Phase = 'stopped' | 'playing' | 'paused';

interface TimerDisplay {
  show: (elapsedMs: number) => void;
  enter: (phase: Phase) => void;
}

function createTimer(firstOptions: TimerOptions, display: TimerDisplay) {
  let options = firstOptions;
  let phase: Phase = 'stopped';
  let startsFromMs = options.initialElapsedTimeMs ?? 0;
  /** Moments of the clock. */
  let startedAt = 0;
  let pausedAt = 0;
  /** What a stopped timer stands at. */
  let stoppedMs = 0;
  let nextTick: ReturnType<typeof setTimeout> | undefined;

  const getDurationMs = () => options.durationInSeconds * 1000;
  const enter = (next: Phase) => {
    phase = next;
    display.enter(next);
  };
  const show = (elapsedMs: number) => {
    display.show(elapsedMs);
    options.onTick?.(elapsedMs);
  };
  const cancel = () => clearTimeout(nextTick);
  /** Ticks fall on whole seconds since the start, so that a late one delays no other. */
  const tickAt = (elapsedMs: number) => {
    nextTick = setTimeout(tick, Math.max(0, startedAt + elapsedMs - Date.now()));
  };
  const tick = () => {
    const elapsedMs = Date.now() - startedAt;
    const durationMs = getDurationMs();
    if (Math.round((durationMs - elapsedMs) / 1000) > 0) {
      show(elapsedMs);
      tickAt((Math.floor(elapsedMs / 1000) + 1) * 1000);
      return;
    }
    stoppedMs = durationMs;
    show(durationMs);
    enter('stopped');
    options.onComplete(elapsedMs);
  };

  const getElapsedTimeMs = () => {
    if (phase === 'stopped') return stoppedMs;
    return (phase === 'paused' ? pausedAt : Date.now()) - startedAt;
  };
  return {
    update: (latest: TimerOptions) => {
      options = latest;
    },
    getPhase: () => phase,
    getElapsedTimeMs,
    getRemainingTimeMs: () => Math.max(0, getDurationMs() - getElapsedTimeMs()),
    cancel,
    /** Goes on after a pause; otherwise it begins. */
    start: () => {
      cancel();
      if (phase === 'paused') {
        startedAt += Date.now() - pausedAt;
      } else {
        startedAt = Date.now() - startsFromMs;
        show(startsFromMs);
      }
      enter('playing');
      tickAt(1000);
    },
    pause: () => {
      if (phase !== 'playing') return;
      cancel();
      pausedAt = Date.now();
      enter('paused');
    },
    /** Back to zero, also where the first start began later. */
    reset: () => {
      cancel();
      startsFromMs = 0;
      stoppedMs = 0;
      enter('stopped');
      show(0);
    },
  };
}
