import {addDays, addWeeks, differenceInCalendarDays, type Locale, startOfWeek, subWeeks} from 'date-fns';

const DAYS_PER_WEEK = 7;

interface WeekPagesOptions {
  /** The middle week contains this date. */
  initialDate: Date;
  weeksNumber: number;
  /** Determines the first day of the week. */
  locale: Locale;
}

export function getWeekPages({initialDate, weeksNumber, locale}: WeekPagesOptions) {
  const firstWeek = startOfWeek(subWeeks(initialDate, weeksNumber), {locale});
  return Array.from({length: 2 * weeksNumber + 1}, (_, page) => addWeeks(firstWeek, page));
}

export const getDaysOfWeek = (week: Date) => Array.from({length: DAYS_PER_WEEK}, (_, day) => addDays(week, day));

/** Can be out of range: negative, or past the last page. */
export const getPageOfDate = (date: Date, firstWeek: Date) =>
  Math.floor(differenceInCalendarDays(date, firstWeek) / DAYS_PER_WEEK);
