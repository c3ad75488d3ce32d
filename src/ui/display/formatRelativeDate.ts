import {differenceInDays} from 'date-fns';

import {NO_BREAK_SPACE} from '@/i18n';

const formats = {
  time: {hour: 'numeric', minute: 'numeric'},
  weekday: {weekday: 'long'},
  day: {day: 'numeric', month: 'short'},
} as const;

/** Creating formatters is slow, and every list row needs one. */
const formatters = new Map<string, Intl.DateTimeFormat>();

function format(date: Date, locale: string, name: keyof typeof formats) {
  const key = `${locale} ${name}`;
  const formatter = formatters.get(key) ?? new Intl.DateTimeFormat(locale, formats[name]);
  formatters.set(key, formatter);
  return formatter.format(date);
}

interface RelativeDateOptions {
  locale: string;
  yesterday: string;
  now: Date;
}

const capitalised = (text: string) => text.charAt(0).toUpperCase() + text.slice(1).toLowerCase();

/** The time within the last 24 hours, then "Yesterday", the weekday within a week, or the day and month. */
export function formatRelativeDate(date: Date, {locale, yesterday, now}: RelativeDateOptions): string {
  // Full 24-hour periods, not calendar days: at 9:00, last night still shows as "20:00".
  const days = differenceInDays(now, date);
  // Keeps "7:00 PM" on one line.
  if (days === 0) return format(date, locale, 'time').replaceAll(' ', NO_BREAK_SPACE);
  if (days === 1) return yesterday;
  if (days > 1 && days <= 7) return capitalised(format(date, locale, 'weekday'));
  return format(date, locale, 'day');
}
