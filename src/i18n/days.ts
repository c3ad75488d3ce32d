import {
  type DateArg,
  differenceInCalendarWeeks,
  format,
  formatDistance as formatDistanceInWords,
  isSameMonth,
  isSameYear,
  lastDayOfWeek,
  startOfWeek,
} from 'date-fns';
import {getLocales} from 'expo-localization';

import {getDateLocale} from './dateLocales';

type Lookup = (key: string) => string;

/**
 * The heading of the week that holds `date`: "This week", "3–9 Mar. 2025", "3.–9. März 2025".
 * `t` looks up texts of the `mobile` namespace without a key prefix.
 */
export function weekSpanDateFormat(date: DateArg<Date>, t: Lookup, tag: string, today: Date): string {
  // The phone's own habit decides, whatever language the app speaks.
  const week = {weekStartsOn: getLocales()[0]?.languageTag === 'en-US' ? 0 : 1} as const;
  const weeksFromNow = differenceInCalendarWeeks(date, today, week);
  if (weeksFromNow === 0) return t('workouts.progress_history.this_week');
  if (weeksFromNow === -1) return t('workouts.progress_history.last_week');

  const start = startOfWeek(date, week);
  const end = lastDayOfWeek(date, week);
  const locale = getDateLocale(tag);
  if (!locale.code.startsWith('en')) {
    const [firstDay, lastDay] = [start, end].map(day => format(day, 'PPP', {locale})) as [string, string];
    if (isSameMonth(start, end)) return firstDay.replace(/^(\d+\.?).*/, '$1') + `–${lastDay}`;
    return `${isSameYear(start, end) ? firstDay.replace(/( de)? \d+$/, '') : firstDay} – ${lastDay}`;
  }
  const lastDay = format(end, 'd MMM. yyyy', {locale});
  if (isSameMonth(start, end)) return `${format(start, 'd')}–${lastDay}`;
  return `${format(start, isSameYear(start, end) ? 'd MMMM' : 'd MMMM, yyyy', {locale})} – ${lastDay}`;
}

/** German and Finnish bend a distance after "ago" and "in", so there it is taken from between those words. */
const WORDS_AROUND: Partial<Record<string, RegExp>> = {de: /^(vor|in) /, fi: / (sitten|kuluttua)$/};

/**
 * How far `date` is from `baseDate`, for a text that says "ago" or "in" itself: "about 2 hours". Which of the two it says
 * shows in the order of the instants.
 */
export function formatDistance(tag: string, date: DateArg<Date>, baseDate: DateArg<Date>) {
  const locale = getDateLocale(tag);
  const wordsAround = WORDS_AROUND[locale.code];
  if (!wordsAround) return formatDistanceInWords(date, baseDate, {locale});
  return formatDistanceInWords(date, baseDate, {locale, addSuffix: true}).replace(wordsAround, '');
}

/** The form in which a calendar day travels to the server: midnight UTC of the day that the user's calendar shows. */
export const getStartOfDateInUTC = (date: Date) =>
  new Date(Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()));

/** The way back: the beginning, on this phone, of a day that came as midnight UTC. West of Greenwich that is still the day before. */
export function getStartOfDateFromUTC(day: string | Date) {
  const date = new Date(day);
  return new Date(date.getUTCFullYear(), date.getUTCMonth(), date.getUTCDate());
}
