/*
 * Checks the headings of weeks, the conversion between local days and midnight UTC, and distances
 * without "ago" or "in". The mocked `getLocales` decides the first day of the week, while the tag
 * passed to the function decides the language, so the two can differ within a case.
 */
import {addDays, formatDistance as formatDistanceInWords, subDays} from 'date-fns';
import {getLocales} from 'expo-localization';

import {getDateLocale} from './dateLocales';
import {formatDistance, getStartOfDateFromUTC, getStartOfDateInUTC, weekSpanDateFormat} from './days';
import {locales} from './locales';

jest.mock('expo-localization', () => ({getLocales: jest.fn()}));

/**
 * Returns the end of the key instead of a translation, so "this_week" in the cases below is a key.
 */
const t = (key: string) => key.replace('workouts.progress_history.', '');

describe('weekSpanDateFormat', () => {
  // A Wednesday. Sunday 15 February opens its week on an American device, but on a British one it
  // closes the week of 9–15 February, hence "last_week".
  const today = new Date(2026, 1, 18);

  test.each([
    ['en-US', 'en-US', new Date(2026, 1, 15), 'this_week'],
    ['en-GB', 'en-US', new Date(2026, 1, 15), 'last_week'],
    ['en-US', 'en-US', new Date(2026, 1, 8), 'last_week'],
    ['da-DK', 'en-US', new Date(2026, 1, 8), '2–8 Feb. 2026'],
    ['en-GB', 'en-US', new Date(2025, 2, 5), '3–9 Mar. 2025'],
    ['en-US', 'en-US', new Date(2025, 2, 5), '2–8 Mar. 2025'],
    ['en-GB', 'en-US', new Date(2025, 3, 2), '31 March – 6 Apr. 2025'],
    ['en-US', 'en-US', new Date(2025, 11, 31), '28 December, 2025 – 3 Jan. 2026'],
    ['en-GB', 'en-US', new Date(2025, 11, 31), '29 December, 2025 – 4 Jan. 2026'],
    ['en-GB', 'de-DE', new Date(2025, 3, 2), '31. März – 6. April 2025'],
    ['en-GB', 'es-ES', new Date(2025, 3, 2), '31 de marzo – 6 de abril de 2025'],
    ['en-GB', 'fi-FI', new Date(2025, 11, 31), '29. joulukuuta 2025 – 4. tammikuuta 2026'],
    ['en-GB', 'nb-NO', new Date(2025, 2, 5), '3.–9. mars 2025'],
    ['en-GB', 'nl-NL', new Date(2025, 2, 5), '3–9 maart 2025'],
  ])('on a %s device, with the app in %s: the week of %s is "%s"', (languageTag, tag, date, heading) => {
    (getLocales as jest.Mock).mockReturnValue([{languageTag}]);
    expect(weekSpanDateFormat(date, t, tag, today)).toBe(heading);
    // The ISO string is the same instant as the local midnight, so the heading must not change in
    // any time zone.
    expect(weekSpanDateFormat(date.toISOString(), t, tag, today)).toBe(heading);
  });
});

/** A date whose local time has this offset from UTC, in hours, whatever the time zone of the test. */
function inTimeZone(instant: string, offset: number) {
  // Shifts the instant and then reads it with the UTC getters: 03:00 UTC at -7 becomes 20:00 on
  // the previous day. Overriding these three getters is enough, because `getStartOfDateInUTC`
  // reads nothing else from the date.
  const local = new Date(Date.parse(instant) + offset * 3_600_000);
  return Object.assign(new Date(instant), {
    getFullYear: () => local.getUTCFullYear(),
    getMonth: () => local.getUTCMonth(),
    getDate: () => local.getUTCDate(),
  });
}

// The local day is one behind the UTC day in the first case and one ahead in the second, where
// 22:30 UTC is 00:30 on 6 May.
test.each([
  ['2026-05-06T03:00:00Z', -7, '2026-05-05T00:00:00.000Z'],
  ['2026-05-05T22:30:00Z', 2, '2026-05-06T00:00:00.000Z'],
])('getStartOfDateInUTC keeps the local calendar day of %s at UTC%s', (instant, offset, day) => {
  expect(getStartOfDateInUTC(inTimeZone(instant, offset)).toISOString()).toBe(day);
});

describe('formatDistance', () => {
  const earlier = new Date(2026, 0, 1);
  const later = new Date(2026, 0, 3);

  // German needs "Tagen" after "vor" and "in", where the plain form is "Tage". Finnish has a
  // different form for each direction, so swapping the dates changes the result.
  test.each([
    ['en-US', '2 days', '2 days'],
    ['de-DE', '2 Tagen', '2 Tagen'],
    ['fi-FI', '2 päivää', '2 päivän'],
  ])('in %s, formats a past date as "%s" and a future date as "%s"', (tag, past, future) => {
    expect([formatDistance(tag, earlier, later), formatDistance(tag, later, earlier)]).toEqual([past, future]);
  });

  test.each(locales)('in %s, returns the same words as a complete phrase with "past" or "in"', tag => {
    // These day counts reach different units: 0.01 days is 14 minutes, 40 days is about a month,
    // and 700 days is almost 2 years.
    for (const days of [0, 1, 2, 40, 70, 400, 700]) {
      for (const date of [addDays(earlier, days + 0.01), subDays(earlier, days + 0.01)]) {
        const sentence = formatDistanceInWords(date, earlier, {locale: getDateLocale(tag), addSuffix: true});
        const distance = formatDistance(tag, date, earlier);
        expect(sentence).toContain(distance);
        // What remains must be one word, such as "ago", or the French "il y a". A longer rest
        // would mean that the distance lost a word of its own.
        expect(sentence.replace(distance, '').trim()).toMatch(/^(\p{L}+|il y a)$/u);
      }
    }
  });
});

// West of Greenwich, midnight UTC still falls on the previous local day, so the parts are compared
// in local time. Month 4 is May.
test('getStartOfDateFromUTC is the inverse of getStartOfDateInUTC', () => {
  const day = getStartOfDateFromUTC('2026-05-06T00:00:00Z');
  expect([day.getFullYear(), day.getMonth(), day.getDate(), day.getHours()]).toEqual([2026, 4, 6, 0]);
  expect(getStartOfDateInUTC(day).toISOString()).toBe('2026-05-06T00:00:00.000Z');
});
