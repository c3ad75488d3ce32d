/*
 * Checks `formatTime` with English texts, including the "0 min" that stays between hours and
 * seconds.
 */
import {i18n} from '@/i18n';

import {formatTime} from './activityTexts';

it.each([
  [45_000, '45 sec'],
  [90_000, '1 min, 30 sec'],
  [120_000, '2 min'],
  [3_600_000, '1 hour'],
  [9_000_000, '2 hours, 30 min'],
  [3_630_000, '1 hour, 0 min, 30 sec'],
])('formats %s ms as "%s"', (milliseconds, text) => {
  expect(formatTime(milliseconds, i18n.getFixedT('en-US', 'mobile', 'workouts'))).toBe(text);
});
