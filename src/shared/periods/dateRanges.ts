import {addMonths, addWeeks, endOfMonth, endOfWeek, type Locale, startOfMonth, startOfWeek} from 'date-fns';

export const Period = {Week: 'week', Month: 'month'} as const;
export type Period = (typeof Period)[keyof typeof Period];

/** Start and end, both included. */
export type DateRange = [start: Date, end: Date];

interface PeriodAround {
  period: Period;
  date?: Date;
  /** Decides on which day a week starts. */
  locale: Locale;
}

/** The week or the calendar month that holds a date. */
export function getDateRangeForPeriod({period, date = new Date(), locale}: PeriodAround): DateRange {
  return period === Period.Week
    ? [startOfWeek(date, {locale}), endOfWeek(date, {locale})]
    : [startOfMonth(date), endOfMonth(date)];
}

/** The range as many periods later, or earlier for a negative number. */
export function moveRange([start, end]: DateRange, period: Period, count: number): DateRange {
  if (period === Period.Week) return [addWeeks(start, count), addWeeks(end, count)];
  const month = addMonths(startOfMonth(start), count);
  return [month, endOfMonth(month)];
}
