import {isValid, lightFormat} from 'date-fns';

interface Log {
  id: string;
  trackedAt: string | null;
}

/** Returns the ids of the first log of each day, in the phone's time zone. Only these show the date. */
export function getFirstOfDay(logs: readonly Log[]): ReadonlySet<string> {
  const days = new Map<string, string>();
  for (const {id, trackedAt} of logs) {
    const date = new Date(trackedAt ?? NaN);
    const day = isValid(date) && lightFormat(date, 'yyyy-MM-dd');
    if (day && !days.has(day)) days.set(day, id);
  }
  return new Set(days.values());
}
