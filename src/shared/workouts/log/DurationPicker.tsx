import {DatePicker} from '@/ui';
import {dateToDuration, durationToDate} from '@/ui/inputs/durations';

import {useDurationText} from './useDurationText';

/** The picker ends at 23:59. */
const MAX_SECONDS = 24 * 3600 - 60;

interface DurationPickerProps {
  durationMs: number;
  onWorkoutDurationChange: (durationMs: number) => void;
}

/** Longer durations are displayed in full, but the picker opens at its maximum. */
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
