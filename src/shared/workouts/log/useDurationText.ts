/*
 * Turns milliseconds into a text, rounding down to the minute: 119,999 ms become 60 seconds.
 */
import {useFormatDuration} from '@/shared/formatting';

const MINUTE = 60_000;

/** "1 h 5 min", in whole minutes. */
export function useDurationText(durationMs: number) {
  const {formatDurationToString} = useFormatDuration({emptyUnit: 'minute', excludeSeconds: true});
  return formatDurationToString({durationInSeconds: Math.floor(durationMs / MINUTE) * 60});
}
