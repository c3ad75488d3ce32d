import {lightFormat} from 'date-fns';

interface DayLog {
  /** yyyy-MM-dd */
  trackedPeriod?: string | null;
  count?: number | null;
}

/** Looks up the steps of a calendar day: 0 for one without a log. */
export function getStepsByDay(logs: readonly DayLog[] | null | undefined) {
  const counts = new Map(logs?.map(({trackedPeriod, count}) => [trackedPeriod, count ?? 0]));
  return (day: Date) => counts.get(lightFormat(day, 'yyyy-MM-dd')) ?? 0;
}
