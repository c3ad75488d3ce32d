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
import type {Translate} from './runtime';

/**
 * The name of the week that contains `date`: "This week", "3–9 Mar. 2025" or "3.–9. März 2025". `t` must be for the `mobile`
 * namespace, without a key prefix.
 */
export function weekSpanDateFormat(date: DateArg<Date>, t: Translate, tag: string, today: Date): string {
  // The first day of the week depends on the device's locale, not on the app's language.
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

/** In German and Finnish, the words change after "in" or before "ago". So format the whole phrase and remove those words. */
const AGO_AND_IN: Partial<Record<string, RegExp>> = {de: /^(vor|in) /, fi: / (sitten|kuluttua)$/};

/**
 * The distance between two dates, such as "about 2 hours", for texts that already contain "ago" or "in". The order of the dates
 * matters in some languages.
 */
export function formatDistance(tag: string, date: DateArg<Date>, baseDate: DateArg<Date>) {
  const locale = getDateLocale(tag);
  const agoAndIn = AGO_AND_IN[locale.code];
  if (!agoAndIn) return formatDistanceInWords(date, baseDate, {locale});
  return formatDistanceInWords(date, baseDate, {locale, addSuffix: true}).replace(agoAndIn, '');
}

/** Converts a day for the server, which expects midnight UTC of the user's calendar day. */
export const getStartOfDateInUTC = (date: Date) =>
  new Date(Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()));

/** Converts a day from the server, which is midnight UTC, to the start of the same day in the device's time zone. */
export function getStartOfDateFromUTC(day: string | Date) {
  const date = new Date(day);
  return new Date(date.getUTCFullYear(), date.getUTCMonth(), date.getUTCDate());
}
