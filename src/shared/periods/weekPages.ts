import {addDays, addWeeks, differenceInCalendarDays, type Locale, startOfWeek, subWeeks} from 'date-fns';

const DAYS_A_WEEK = 7;

interface Strip {
  /** The strip reaches as many weeks before this date's week as after it. */
  initialDate: Date;
  weeksNumber: number;
  /** Decides on which day a week starts. */
  locale: Locale;
}

/** The midnights that start the strip's weeks, one for each page. */
export function getWeekPages({initialDate, weeksNumber, locale}: Strip) {
  const firstWeek = startOfWeek(subWeeks(initialDate, weeksNumber), {locale});
  return Array.from({length: 2 * weeksNumber + 1}, (_, page) => addWeeks(firstWeek, page));
}

export const getDaysOfWeek = (week: Date) => Array.from({length: DAYS_A_WEEK}, (_, day) => addDays(week, day));

/** Before the first page it is negative, after the last one too large. */
export const getPageOfDate = (date: Date, firstWeek: Date) =>
  Math.floor(differenceInCalendarDays(date, firstWeek) / DAYS_A_WEEK);
