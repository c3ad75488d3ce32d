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
  const value = new Date(date);
  if (Number.isNaN(value.getTime())) return '';
  // With `hour12: false`, midnight is 24:00 in English.
  const options: DateFields = hour12 === undefined ? fields : {...fields, hourCycle: hour12 ? 'h12' : 'h23'};
  const key = JSON.stringify([locale, options]);
  const formatter = formatters.get(key) ?? new Intl.DateTimeFormat(locale, options);
  formatters.set(key, formatter);
  return formatter.format(value);
}
