import {differenceInCalendarDays, min, startOfMonth, subMonths} from 'date-fns';

import {getEndOfDay} from '@/shared/dates';
import type {DateRange} from '@/shared/periods';

import {type DayLog, getAmountsByDay} from '../overview/chart/getAmountsByDay';

export const getStepsByDay = (logs: readonly (DayLog & {count?: number | null})[] | null | undefined) =>
  getAmountsByDay(logs, ({count}) => count);

/** Average per day, without future days. */
export function getDailyAverage(count: number, [start, end]: DateRange, today: Date) {
  const daysSoFar = differenceInCalendarDays(min([end, today]), start) + 1;
  return Math.round(count / daysSoFar);
}

/**
 * The first page contains this month and the last one, later pages one month each. The first page ends with the current
 * day, to include new logs.
 */
export function getLogWindow(page: number, today: Date) {
  const start = startOfMonth(subMonths(today, 1));
  return page === 0
    ? {from: start, to: getEndOfDay(today)}
    : {from: subMonths(start, page), to: subMonths(start, page - 1)};
}
