import {addDays, endOfToday, startOfToday, startOfTomorrow} from 'date-fns';

import {getIsDue} from './getIsDue';

it.each([
  ['yesterday', addDays(startOfToday(), -1), false, true],
  ['later today', endOfToday(), false, true],
  ['tomorrow', startOfTomorrow(), false, false],
  ['yesterday, but done', addDays(startOfToday(), -1), true, false],
])('%s', (_, remindAt, isDone, isDue) => {
  expect(getIsDue({remindAt, isDone})).toBe(isDue);
  expect(getIsDue({remindAt: remindAt.toISOString(), isDone})).toBe(isDue);
});
