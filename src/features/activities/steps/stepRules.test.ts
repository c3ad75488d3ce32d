/*
 * Checks the daily average and the paging of the history with fixed local dates.
 */
import {getDailyAverage, getLogWindow} from './stepRules';

// On 3 March three days have come, so 30,000 / 3 = 10,000. After the week all seven count: 30,000
// / 7 = 4285.7, rounded to 4286.
it.each([
  ['the past days of this week', new Date(2026, 2, 3, 10), 10_000],
  ['all days of a past week', new Date(2026, 2, 20), 4286],
])('calculates the average of %s', (_, now, average) => {
  const week: [Date, Date] = [new Date(2026, 2, 1), new Date(2026, 2, 7, 23, 59, 59)];
  expect(getDailyAverage(30_000, week, now)).toBe(average);
});

it('loads two months of logs first, then one month per page', () => {
  const openedAt = new Date(2026, 2, 15, 14, 30);
  expect([0, 1, 2].map(page => getLogWindow(page, openedAt))).toEqual([
    {from: new Date(2026, 1, 1), to: new Date(2026, 2, 15, 23, 59, 59, 999)},
    {from: new Date(2026, 0, 1), to: new Date(2026, 1, 1)},
    {from: new Date(2025, 11, 1), to: new Date(2026, 0, 1)},
  ]);
});
