import {DatePicker} from '@/ui';
import {dateToDuration, durationToDate} from '@/ui/inputs/durations';

import {useDurationText} from './useDurationText';

/** As far as the picker goes. */
const MAX_SECONDS = 24 * 3600 - 60;

interface DurationPickerProps {
  durationMs: number;
  onWorkoutDurationChange: (durationMs: number) => void;
}

/** How long a session took. One of a day or more reads as it is, and opens the picker at its end. */
export function DurationPicker({durationMs, onWorkoutDurationChange}: DurationPickerProps) {
  const text = useDurationText(durationMs);
  return (
    <DatePicker
      mode="countdown"
      value={durationToDate(Math.min(durationMs / 1000, MAX_SECONDS), 's')}
      formatValue={() => text}
      onChange={date => onWorkoutDurationChange(dateToDuration(date, 's') * 1000)}
    />
  );
}
