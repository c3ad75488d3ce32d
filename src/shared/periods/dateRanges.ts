import {
  addDays,
  addMonths,
  addWeeks,
  endOfMonth,
  lastDayOfWeek,
  type Locale,
  startOfDay,
  startOfMonth,
  startOfWeek,
} from 'date-fns';

import {getEndOfDay} from '@/shared/dates/getEndOfDay';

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
    ? [startOfWeek(date, {locale}), getEndOfDay(lastDayOfWeek(date, {locale}))]
    : [startOfMonth(date), getEndOfDay(endOfMonth(date))];
}

/** The range as many periods later, or earlier for a negative number. */
export function moveRange([start]: DateRange, period: Period, count: number): DateRange {
  if (period === Period.Week) {
    // Where the clocks change at midnight, one week of the year starts at one o'clock.
    const week = startOfDay(addWeeks(start, count));
    return [week, getEndOfDay(addDays(week, 6))];
  }
  const month = addMonths(startOfMonth(start), count);
  return [month, getEndOfDay(endOfMonth(month))];
}
