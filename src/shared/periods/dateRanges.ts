import {addMonths, addWeeks, endOfMonth, endOfWeek, type Locale, startOfDay, startOfMonth, startOfWeek} from 'date-fns';

import {getEndOfDay} from '@/shared/dates';

export const Period = {Week: 'week', Month: 'month'} as const;
export type Period = (typeof Period)[keyof typeof Period];

/** Start and end, both included. */
export type DateRange = [start: Date, end: Date];

interface PeriodAround {
  period: Period;
  date: Date;
  /** Decides on which day a week starts. */
  locale: Locale;
}

/** The week or the calendar month that holds a date. */
export function getDateRangeForPeriod({period, date, locale}: PeriodAround): DateRange {
  return period === Period.Week
    ? [startOfWeek(date, {locale}), getEndOfDay(endOfWeek(date, {locale}))]
    : [startOfMonth(date), getEndOfDay(endOfMonth(date))];
}

/** The range as many periods later, or earlier for a negative number. */
export function moveRange([start, end]: DateRange, period: Period, count: number): DateRange {
  // Where the clocks change at midnight, a day begins at one o'clock, and the same day of other weeks does not.
  if (period === Period.Week) return [startOfDay(addWeeks(start, count)), getEndOfDay(addWeeks(end, count))];
  const month = addMonths(startOfMonth(start), count);
  return [month, getEndOfDay(endOfMonth(month))];
}
