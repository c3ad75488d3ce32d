import {getLocales} from 'expo-localization';

import {formatDistance, getStartOfDateInUTC, weekSpanDateFormat} from './days';

jest.mock('expo-localization', () => ({getLocales: jest.fn()}));

const t = (key: string) => key.replace('workouts.progress_history.', '');

describe('weekSpanDateFormat', () => {
  beforeEach(() => jest.useFakeTimers({now: new Date(2026, 1, 18, 12)}));
  afterEach(() => jest.useRealTimers());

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
    ['en-GB', 'de-DE', new Date(2025, 3, 2), '31 März – 6 Apr. 2025'],
  ])('on a %s phone in %s: %s is in "%s"', (languageTag, tag, date, heading) => {
    (getLocales as jest.Mock).mockReturnValue([{languageTag}]);
    expect(weekSpanDateFormat(date, t, tag)).toBe(heading);
    expect(weekSpanDateFormat(date.toISOString(), t, tag)).toBe(heading);
  });
});

/** An instant on a wall clock that many hours from Greenwich, wherever the test runs. */
function onWallClock(instant: string, offset: number) {
  const wall = new Date(Date.parse(instant) + offset * 3_600_000);
  return Object.assign(new Date(instant), {
    getFullYear: () => wall.getUTCFullYear(),
    getMonth: () => wall.getUTCMonth(),
    getDate: () => wall.getUTCDate(),
  });
}

test.each([
  ['2026-05-06T03:00:00Z', -7, '2026-05-05T00:00:00.000Z'],
  ['2026-05-05T22:30:00Z', 2, '2026-05-06T00:00:00.000Z'],
])('getStartOfDateInUTC keeps the day of the calendar: %s at %s hours', (instant, offset, day) => {
  expect(getStartOfDateInUTC(onWallClock(instant, offset)).toISOString()).toBe(day);
});

test('formatDistance speaks the language of the tag and adds no "ago"', () => {
  const earlier = new Date(2026, 0, 1, 10);
  const later = new Date(2026, 0, 1, 12);
  expect(formatDistance('en-US', earlier, later)).toBe('about 2 hours');
  expect(formatDistance('da-DK', earlier, later)).toBe('cirka 2 timer');
});
