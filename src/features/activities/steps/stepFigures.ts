import {differenceInCalendarDays, min} from 'date-fns';

import type {DateRange} from '@/shared/periods';

/** Steps a day over the days of the range that have come. */
export function getDailyAverage(count: number, [start, end]: DateRange, today: Date) {
  const daysSoFar = differenceInCalendarDays(min([end, today]), start) + 1;
  return Math.round(count / daysSoFar);
}
