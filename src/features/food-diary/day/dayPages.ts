import {addDays, differenceInCalendarDays, eachDayOfInterval, type Locale, startOfWeek, subWeeks} from 'date-fns';

interface DayRange {
  /** A day in the middle week. */
  date: Date;
  /** The number of weeks before and after the middle week. */
  weeksNumber: number;
  /** Determines the first day of the week. */
  locale: Locale;
}

/** Returns the local midnight of each day, one per page. */
export function getDayPages({date, weeksNumber, locale}: DayRange) {
  const start = startOfWeek(subWeeks(date, weeksNumber), {locale});
  return eachDayOfInterval({start, end: addDays(start, (2 * weeksNumber + 1) * 7 - 1)});
}

/** Counts calendar days, because days with a clock change aren't 24 hours long. */
export const getPageOfDay = (date: Date, days: readonly Date[]) => differenceInCalendarDays(date, days[0]!);
