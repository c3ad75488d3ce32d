import {NO_BREAK_SPACE} from '@/i18n';

/** The parts of a date to show. Undefined parts are left out. */
export interface DateFields {
  year?: 'numeric';
  month?: 'numeric' | 'short' | 'long';
  day?: 'numeric';
  weekday?: 'long' | 'short' | 'narrow';
  hour?: 'numeric';
  minute?: 'numeric';
  hourCycle?: 'h12' | 'h23';
  /** Takes precedence over `hourCycle`. */
  hour12?: boolean;
}

/** Creating a formatter is slow, and lists format many dates. */
const formatters = new Map<string, Intl.DateTimeFormat>();

export function formatDateFields(date: Date | string | number, {hour12, ...fields}: DateFields, locale: string) {
  const local = new Date(date);
  if (Number.isNaN(local.getTime())) return '';
  // On phones, `Date` and `Intl` can disagree about the offset: `Date` ignores historical time zone rules, and keeps the time
  // zone in which the app was started. So format the fields of `Date` as if they were in UTC.
  const utc = new Date(0);
  utc.setUTCFullYear(local.getFullYear(), local.getMonth(), local.getDate());
  utc.setUTCHours(local.getHours(), local.getMinutes());
  // With `hour12: false`, midnight is 24:00 in English.
  const options: DateFields = hour12 === undefined ? fields : {...fields, hourCycle: hour12 ? 'h12' : 'h23'};
  const key = JSON.stringify([locale, options]);
  const formatter = formatters.get(key) ?? new Intl.DateTimeFormat(locale, {...options, timeZone: 'UTC'});
  formatters.set(key, formatter);
  const text = formatter.format(utc);
  // Keeps "7:00 PM" on one line.
  return fields.hour ? text.replace(/ (?=\D+$)/g, NO_BREAK_SPACE) : text;
}
