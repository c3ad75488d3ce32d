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

/** Both inclusive. */
export type DateRange = [start: Date, end: Date];

interface DateRangeOptions {
  period: Period;
  date: Date;
  /** Determines the first day of the week. */
  locale: Locale;
}

export function getDateRangeForPeriod({period, date, locale}: DateRangeOptions): DateRange {
  return period === Period.Week
    ? [startOfWeek(date, {locale}), getEndOfDay(lastDayOfWeek(date, {locale}))]
    : [startOfMonth(date), getEndOfDay(endOfMonth(date))];
}

/** Moves the range by `count` periods, or back if negative. */
export function moveRange([start]: DateRange, period: Period, count: number): DateRange {
  if (period === Period.Week) {
    // The range starts at 1:00 if clocks changed at midnight that day.
    const week = startOfDay(addWeeks(start, count));
    return [week, getEndOfDay(addDays(week, 6))];
  }
  const month = addMonths(startOfMonth(start), count);
  return [month, getEndOfDay(endOfMonth(month))];
}
