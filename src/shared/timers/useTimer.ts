import {useEffect, useLayoutEffect, useState} from 'react';

export interface TimerOptions {
  /** May change while the timer runs. */
  durationInSeconds: number;
  /** Receives the measured time, which can slightly exceed the duration. */
  onComplete: (elapsedMs: number) => void;
  /** Elapsed time at the first start. */
  initialElapsedTimeMs?: number;
  /** Called whenever the displayed time changes. */
  onTick?: (elapsedMs: number) => void;
}

/**
 * Measures time by the system clock, so a timer that was suspended, such as while the phone sleeps, catches up on the
 * next tick. Stops on unmount.
 */
export function useTimer(options: TimerOptions) {
  const {durationInSeconds, initialElapsedTimeMs = 0} = options;
  const [displayedMs, setDisplayedMs] = useState(initialElapsedTimeMs);
  const [phase, setPhase] = useState<Phase>('stopped');
  const [timer] = useState(() => createTimer(options, {show: setDisplayedMs, setPhase}));
  useLayoutEffect(() => timer.update(options));
  useEffect(() => timer.cancel, [timer]);

  const remainingTimeSeconds = durationInSeconds - Math.round(displayedMs / 1000);
  return {
    getElapsedTimeMs: timer.getElapsedTimeMs,
    getRemainingTimeMs: timer.getRemainingTimeMs,
    remainingTimeSeconds,
    hasEnded: remainingTimeSeconds <= 0,
    isPlaying: phase === 'playing',
    isPaused: phase === 'paused',
    /** The current phase, even before the component has re-rendered. */
    getPhase: timer.getPhase,
    start: timer.start,
    pause: timer.pause,
    reset: timer.reset,
  };
}

type Phase = 'stopped' | 'playing' | 'paused';

interface TimerDisplay {
  show: (elapsedMs: number) => void;
  setPhase: (phase: Phase) => void;
}

function createTimer(firstOptions: TimerOptions, display: TimerDisplay) {
  let options = firstOptions;
  let phase: Phase = 'stopped';
  let initialMs = options.initialElapsedTimeMs ?? 0;
  /** Timestamps. */
  let startedAt = 0;
  let pausedAt = 0;
  /** Elapsed time while stopped. */
  let stoppedMs = initialMs;
  let nextTick: ReturnType<typeof setTimeout> | undefined;

  const getDurationMs = () => options.durationInSeconds * 1000;
  const setPhase = (next: Phase) => {
    phase = next;
    display.setPhase(next);
  };
  const show = (elapsedMs: number) => {
    display.show(elapsedMs);
    options.onTick?.(elapsedMs);
  };
  const cancel = () => clearTimeout(nextTick);
  /** Scheduled from the start time, so a late tick doesn't delay the following ones. */
  const scheduleTick = (elapsedMs: number) => {
    nextTick = setTimeout(tick, Math.max(0, startedAt + elapsedMs - Date.now()));
  };
  const tick = () => {
    const elapsedMs = Date.now() - startedAt;
    const durationMs = getDurationMs();
    if (Math.round((durationMs - elapsedMs) / 1000) > 0) {
      show(elapsedMs);
      scheduleTick((Math.floor(elapsedMs / 1000) + 1) * 1000);
      return;
    }
    stoppedMs = durationMs;
    show(durationMs);
    setPhase('stopped');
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
    /** Resumes a paused timer. */
    start: () => {
      cancel();
      if (phase === 'paused') {
        startedAt += Date.now() - pausedAt;
      } else {
        startedAt = Date.now() - initialMs;
        show(initialMs);
      }
      setPhase('playing');
      scheduleTick(1000);
    },
    pause: () => {
      if (phase !== 'playing') return;
      cancel();
      pausedAt = Date.now();
      setPhase('paused');
    },
    /** Resets to zero, even if the timer had an initial elapsed time. */
    reset: () => {
      cancel();
      initialMs = 0;
      stoppedMs = 0;
      setPhase('stopped');
      show(0);
    },
  };
}
