import {UnitVariant, useFormatDuration} from '@/shared/formatting';

const MINUTE = 60;

/** Formats seconds as "1 h 30 min", and durations below a minute as "45 sec". */
export function useDurationText() {
  const exact = useFormatDuration({emptyUnit: UnitVariant.Min});
  const rounded = useFormatDuration({emptyUnit: UnitVariant.Min, excludeSeconds: true});
  return (durationInSeconds: number) =>
    (durationInSeconds < MINUTE ? exact : rounded).formatDurationToString({durationInSeconds});
}
