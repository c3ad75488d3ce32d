/*
 * Counts up without an end until `reset` and formats the time as text. Each tick stores the
 * elapsed milliseconds, which renders the component using it again.
 */
import {useState} from 'react';

import {formatDuration} from '@/shared/formatting';
import {useTimer} from '@/shared/timers';

const noop = () => undefined;

export function useStopwatch() {
  const [elapsedMs, setElapsedMs] = useState(0);
  const {isPlaying, start, reset} = useTimer({
    durationInSeconds: Infinity,
    onTick: setElapsedMs,
    onComplete: noop,
  });
  /** "mm:ss", from one hour "HH:mm:ss". */
  return {text: formatDuration(elapsedMs), isRunning: isPlaying, start, reset};
}

export type Stopwatch = ReturnType<typeof useStopwatch>;
