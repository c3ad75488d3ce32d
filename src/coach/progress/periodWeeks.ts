import {differenceInDays} from 'date-fns';

import type {ClientPeriod} from './progressRecord';

/** The week before the first one is -1: there is no week 0. */
export function getPeriodWeeks(period: ClientPeriod | null, date: Date) {
  const {startAt, endAt, periodTotalWeeks} = period ?? {};
  if (!startAt || !endAt) return undefined;
  const weeks = Math.floor(differenceInDays(date, startAt) / 7);
  return {
    week: weeks < 0 ? weeks : weeks + 1,
    total: periodTotalWeeks ?? Math.ceil(differenceInDays(endAt, startAt) / 7),
  };
}
