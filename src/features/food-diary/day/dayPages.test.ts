/*
 * Checks that the pages span 105 whole weeks (2 × 52 + 1, so 735 days) whether weeks start on
 * Sunday or Monday, and that looking up a late evening finds the page of its midnight.
 */
import {de, enUS} from 'date-fns/locale';

import {getDayPages, getPageOfDay} from './dayPages';

it.each([
  ['an American week', enUS, new Date(2026, 2, 8)],
  ['a European week', de, new Date(2026, 2, 9)],
])('covers whole weeks, one year back and ahead: %s', (_, locale, firstDay) => {
  const days = getDayPages({date: new Date(2027, 2, 10, 23, 30), weeksNumber: 52, locale});
  expect(days).toHaveLength(735);
  expect(days[0]).toEqual(firstDay);
  // Includes clock changes.
  expect(days.every((day, page) => day.getHours() === 0 && getPageOfDay(day, days) === page)).toBe(true);
  expect(days[getPageOfDay(new Date(2027, 2, 10, 23, 30), days)]).toEqual(new Date(2027, 2, 10));
});
