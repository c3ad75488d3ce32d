/*
 * Checks the texts for dates before and after a fixed time, Wednesday 18 March 2026 at 9:00.
 * Months count from 0, so 2 is March.
 */
import {formatRelativeDate} from './formatRelativeDate';

const now = new Date(2026, 2, 18, 9, 0);

// Full 24-hour periods count: 20:00 last night is 13 hours ago and shows the time, while 8:59
// yesterday is a minute over a day.
it.each([
  ['an hour ago', new Date(2026, 2, 18, 8, 5), 'en-GB', '08:05'],
  ['from last night, less than 24 hours ago', new Date(2026, 2, 17, 20, 0), 'en-GB', '20:00'],
  ['from yesterday morning', new Date(2026, 2, 17, 8, 59), 'en-GB', 'Yesterday'],
  ['three days ago, in a language with lowercase weekdays', new Date(2026, 2, 15, 9, 0), 'fr-FR', 'Dimanche'],
  ['a week ago', new Date(2026, 2, 11, 9, 0), 'en-GB', 'Wednesday'],
  ['eight days ago', new Date(2026, 2, 10, 9, 0), 'en-GB', '10 Mar'],
  ['later today', new Date(2026, 2, 18, 21, 0), 'en-GB', '21:00'],
  ['later today, on a 12-hour clock', new Date(2026, 2, 18, 21, 0), 'en-US', '9:00\u00a0PM'],
  ['in two days', new Date(2026, 2, 20, 10, 0), 'en-US', 'Mar 20'],
])('formats a date %s', (_when, date, locale, text) => {
  expect(formatRelativeDate(date, {locale, yesterday: 'Yesterday', now})).toBe(text);
});
