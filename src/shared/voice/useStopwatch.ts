import {useState} from 'react';

import {formatDuration} from '@/shared/formatting';
import {useTimer} from '@/shared/timers';

const ignore = () => undefined;

/** Counts the seconds of a recording. */
export function useStopwatch() {
  const [elapsedMs, setElapsedMs] = useState(0);
  const {isPlaying, start, reset} = useTimer({
    durationInSeconds: Infinity,
    onTick: setElapsedMs,
    onComplete: ignore,
  });
  /** `text` is "mm:ss", from the first hour on "HH:mm:ss". */
  return {text: formatDuration(elapsedMs), isRunning: isPlaying, start, reset};
}

export type Stopwatch = ReturnType<typeof useStopwatch>;
