/*
 * Checks that getIsDue flags open reminders up to the end of today.
 */
import {addDays, endOfDay} from 'date-fns';

import {getIsDue} from './getIsDue';

/**
 * Months count from zero, so this is 10 March 2027.
 */
const today = new Date(2027, 2, 10);

it.each([
  ['yesterday', addDays(today, -1), false, true],
  ['later today', endOfDay(today), false, true],
  ['tomorrow', addDays(today, 1), false, false],
  ['yesterday, but done', addDays(today, -1), true, false],
])('%s', (_, remindAt, isDone, isDue) => {
  expect(getIsDue({remindAt, isDone}, today)).toBe(isDue);
  // A date given as ISO string must give the same result.
  expect(getIsDue({remindAt: remindAt.toISOString(), isDone}, today)).toBe(isDue);
});
