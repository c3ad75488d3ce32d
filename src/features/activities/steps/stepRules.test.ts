import {Frequency} from '@/api/schemaTypes.generated';

import {compactNumber, withDailyGoals} from './chart/chartDays';
import {getLogWindow} from './logWindows';
import {getDailyAverage} from './stepFigures';

it.each([
  [0, '0'],
  [2.5, '2.5'],
  [999, '999'],
  [1000, '1K'],
  [1500, '1.5K'],
  [2_000_000, '2M'],
])('writes %d on an axis as %s', (value, text) => {
  expect(compactNumber(value)).toBe(text);
});

it.each([
  ['the days that have come in this week', new Date(2026, 2, 3, 10), 10_000],
  ['all days of a past week', new Date(2026, 2, 20), 4286],
])('averages over %s', (_, now, average) => {
  const week: [Date, Date] = [new Date(2026, 2, 1), new Date(2026, 2, 7, 23, 59, 59)];
  expect(getDailyAverage(30_000, week, now)).toBe(average);
});

it('holds each day against the first daily goal in force then', () => {
  const goal = (target: number, start: number, end: number | null, frequency: Frequency = Frequency.Daily) => ({
    target,
    frequency,
    start: new Date(2026, 2, start).toISOString(),
    end: end === null ? null : new Date(2026, 2, end).toISOString(),
  });
  const goals = [goal(50_000, 1, null, Frequency.Weekly), goal(9000, 4, null), goal(5000, 2, 3)];
  const values = [0, 5000, 4999, 9000, 8999];
  const days = values.map((value, index) => ({value, date: new Date(2026, 2, index + 1)}));
  expect(withDailyGoals(days, goals).map(day => [day.goal, day.isGoalMet])).toEqual([
    [0, false],
    [5000, true],
    [5000, false],
    [9000, true],
    [9000, false],
  ]);
});

it('asks for two months of logs at first, then for the months before, over New Year too', () => {
  const openedAt = new Date(2026, 2, 15, 14, 30);
  expect([0, 1, 2].map(page => getLogWindow(page, openedAt))).toEqual([
    {from: new Date(2026, 1, 1), to: new Date(2026, 2, 15, 23, 59, 59, 999)},
    {from: new Date(2026, 0, 1), to: new Date(2026, 1, 1)},
    {from: new Date(2025, 11, 1), to: new Date(2026, 0, 1)},
  ]);
});
