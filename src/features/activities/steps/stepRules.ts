import {differenceInCalendarDays, min, startOfMonth, subMonths} from 'date-fns';

import {getEndOfDay} from '@/shared/dates';
import type {DateRange} from '@/shared/periods';

import {type DayLog, getAmountsByDay} from '../overview/chart/amountsByDay';

export const getStepsByDay = (logs: readonly (DayLog & {count?: number | null})[] | null | undefined) =>
  getAmountsByDay(logs, ({count}) => count);

/** Steps a day over the days of the range that have come. */
export function getDailyAverage(count: number, [start, end]: DateRange, today: Date) {
  const daysSoFar = differenceInCalendarDays(min([end, today]), start) + 1;
  return Math.round(count / daysSoFar);
}

/**
 * What a page of the history asks for: this month and the last one at first, then a month each. The first one reaches to the
 * end of the day, so that it also holds what the client logs in the meantime.
 */
export function getLogWindow(page: number, today: Date) {
  const start = startOfMonth(subMonths(today, 1));
  return page === 0
    ? {from: start, to: getEndOfDay(today)}
    : {from: subMonths(start, page), to: subMonths(start, page - 1)};
}
