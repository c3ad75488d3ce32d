/*
 * Indexes logs by their day and returns a lookup that gives 0 for days without a log or amount.
 */
import {lightFormat} from 'date-fns';

export interface DayLog {
  /** yyyy-MM-dd */
  trackedPeriod?: string | null;
}

export function getAmountsByDay<Log extends DayLog>(
  logs: readonly Log[] | null | undefined,
  read: (log: Log) => number | null | undefined,
) {
  // If two logs share a day, the later one replaces the earlier; they are not added up.
  const amounts = new Map(logs?.map(log => [log.trackedPeriod, read(log)]));
  return (day: Date) => amounts.get(lightFormat(day, 'yyyy-MM-dd')) ?? 0;
}
