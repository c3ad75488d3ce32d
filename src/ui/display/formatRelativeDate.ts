import {differenceInDays} from 'date-fns';

const formats = {
  time: {hour: 'numeric', minute: 'numeric'},
  weekday: {weekday: 'long'},
  day: {day: 'numeric', month: 'short'},
} as const;

/** Formatters are slow to make and lists use them in each row. */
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

/** The time of a moment of the last 24 hours, "Yesterday", the weekday within a week, or else the day and month. */
export function formatRelativeDate(date: Date, {locale, yesterday, now}: RelativeDateOptions): string {
  // Whole days that have passed, not calendar days: last night at 20:00 is still a time at 9:00.
  const days = differenceInDays(now, date);
  if (days === 0) return format(date, locale, 'time');
  if (days === 1) return yesterday;
  if (days > 1 && days <= 7) return capitalised(format(date, locale, 'weekday'));
  return format(date, locale, 'day');
}
