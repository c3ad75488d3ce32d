import {addDays, differenceInCalendarDays, eachDayOfInterval, type Locale, startOfWeek, subWeeks} from 'date-fns';

interface Span {
  /** In the middle week. */
  date: Date;
  /** How many weeks there are before that week, and after it. */
  weeksNumber: number;
  /** Decides on which day a week starts. */
  locale: Locale;
}

/** The midnights of all days of the span, one for each page. */
export function getDayPages({date, weeksNumber, locale}: Span) {
  const start = startOfWeek(subWeeks(date, weeksNumber), {locale});
  return eachDayOfInterval({start, end: addDays(start, (2 * weeksNumber + 1) * 7 - 1)});
}

/** By the calendar: a day on which the clocks change is no whole day long. */
export const getPageOfDay = (date: Date, days: readonly Date[]) => differenceInCalendarDays(date, days[0]!);
