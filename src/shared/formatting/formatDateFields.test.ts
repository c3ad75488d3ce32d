/*
 * Checks the text of `formatDateFields` in several locales. The date is built from local fields
 * and read back as local fields, so the expected texts hold in whichever time zone the tests run.
 */
import {NO_BREAK_SPACE} from '@/i18n';

import {type DateFields, formatDateFields} from './formatDateFields';

/**
 * Seven minutes past midnight, the hour at which 00, 12 AM and 24 differ.
 */
const midnight = new Date(2027, 2, 5, 0, 7);
const time: DateFields = {hour: 'numeric', minute: 'numeric'};

it.each<[string, string, DateFields]>([
  ['en-US', 'Mar 5', {day: 'numeric', month: 'short', year: undefined}],
  ['de-DE', '5. März 2027', {day: 'numeric', month: 'short', year: 'numeric'}],
  ['en-US', '00:07', {...time, hourCycle: 'h23'}],
  ['en-US', '12:07 AM', {...time, hourCycle: 'h12'}],
  ['en-US', '00:07', {...time, hourCycle: 'h12', hour12: false}],
])('in %s: %s with %j', (locale, text, fields) => {
  // The kind of space varies, so this table compares with plain spaces; the table for line breaks
  // below compares the exact characters.
  expect(formatDateFields(midnight, fields, locale).replace(/\s/g, ' ')).toBe(text);
});

it('returns an empty string for an invalid date', () => {
  expect(formatDateFields('soon', time, 'en-US')).toBe('');
});

it.each([
  ['en-US', '12:07_AM'],
  ['es-ES', '12:07_a._m.'],
  ['fi-FI', '12.07_ap.'],
])('keeps the time in %s on one line', (locale, text) => {
  expect(formatDateFields(midnight, {...time, hourCycle: 'h12'}, locale)).toBe(text.replaceAll('_', NO_BREAK_SPACE));
});

it('shows the day and time of `Date` if `Intl` uses another offset, as on phones for dates before 1970', () => {
  const {DateTimeFormat} = Intl;
  // Chicago is only a default: the function passes `timeZone: 'UTC'`, which comes later in the
  // spread and wins. Without it, July 1 at 00:00 UTC would read June 30. The fields differ from
  // those of the earlier tests, as a cached formatter would bypass the mock.
  jest
    .spyOn(Intl, 'DateTimeFormat')
    .mockImplementation((locale, options) => new DateTimeFormat(locale, {timeZone: 'America/Chicago', ...options}));
  expect(formatDateFields(new Date(1969, 6, 1), {day: 'numeric', month: 'long'}, 'en-US')).toBe('July 1');
});
