import {format} from 'date-fns';

import {getDateLocale, NO_BREAK_SPACE} from '@/i18n';

import {getDateWriting} from './dateWriting';

/** The parts of a date that its text shows. A part that is given as undefined is left out. */
export interface DateFields {
  year?: 'numeric';
  month?: 'numeric' | 'short' | 'long';
  day?: 'numeric';
  weekday?: 'long' | 'short' | 'narrow';
  hour?: 'numeric';
  minute?: 'numeric';
  hourCycle?: 'h12' | 'h23';
  /** Goes before `hourCycle`. */
  hour12?: boolean;
}

const weekdayPatterns = {long: 'cccc', narrow: 'ccccc'};
const monthPatterns = {numeric: 'L', short: 'LLL', long: 'LLLL'};

function datePattern({year, month, day, weekday}: DateFields, locale: string) {
  const writing = getDateWriting(locale);
  const patterns = month && writing[month];
  let date = [day && 'd', year && 'y'].filter(Boolean).join(' ');
  if (patterns && day) date = year ? patterns.dayYear : patterns.day;
  else if (month) date = patterns && year ? patterns.year : monthPatterns[month];
  const weekdayPattern = weekday === 'short' ? (writing.shortWeekday ?? 'ccc') : weekday && weekdayPatterns[weekday];
  return [weekdayPattern, date].filter(Boolean).join(writing.afterWeekday);
}

function timePattern(value: Date, {hour, minute, hourCycle, hour12 = hourCycle === 'h12'}: DateFields, locale: string) {
  if (!hour) return '';
  const {time, halfDays} = getDateWriting(locale);
  const pattern = minute ? time : time.replace(/[.:\s]mm/, '');
  return hour12
    ? `${pattern.replace(/H+/, 'h')}${NO_BREAK_SPACE}'${halfDays[value.getHours() < 12 ? 0 : 1]}'`
    : pattern;
}

/**
 * Writes a date as the language does. Not by `Intl`: what a phone answers there depends on the age of its system, and
 * some ignore the hour cycle.
 */
export function formatDateFields(date: Date | string | number, fields: DateFields, locale: string) {
  const value = new Date(date);
  if (Number.isNaN(value.getTime())) return '';
  const pattern = [datePattern(fields, locale), timePattern(value, fields, locale)]
    .filter(Boolean)
    .join(getDateWriting(locale).beforeTime[fields.month ?? 'numeric']);
  if (!pattern) return '';
  const text = format(value, pattern, {locale: getDateLocale(locale)});
  // Spanish alone has them in lower case, and a column of single letters reads better in capitals.
  return fields.weekday === 'narrow' ? text.toLocaleUpperCase() : text;
}
