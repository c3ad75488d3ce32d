import {startOfMonth, subMonths} from 'date-fns';

import {getEndOfDay} from '@/shared/dates';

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
