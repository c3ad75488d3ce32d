/*
 * Tests the pure rules behind the overview: axis ticks, short numbers, daily goals per day, goal
 * order, charted goals, pace, completion and the first log of a day. None of them renders
 * anything, so inputs are small literals and results are compared directly.
 */
import {Frequency, TrackingGoalDisplayUnitType as Unit} from '@/api/schemaTypes.generated';

import {compactNumber, withDailyGoals} from './chart/chartDays';
import {getDurationTicks} from './chart/getDurationTicks';
import {getFirstOfDay} from './list/getFirstOfDay';
import {getGoalsOfType, getOverviewGoals} from './overviewGoals';
import {getAverageCompletion, getPace} from './stats/stats';

/**
 * Converts to seconds, the unit of the ticks: 0.25 hours are 900.
 */
const hours = (...values: number[]) => values.map(value => value * 3600);

// The step grows with the top of the axis, from a quarter of an hour to two hours. Ticks stop at
// or below the top: with 10.5 hours the last is 10, as 12 wouldn't fit.
it.each([
  ['up to an hour', 1.5, hours(0, 0.25, 0.5, 0.75, 1, 1.25, 1.5)],
  ['up to two hours', 2.5, hours(0, 0.5, 1, 1.5, 2, 2.5)],
  ['up to six hours', 6.5, hours(0, 1, 2, 3, 4, 5, 6)],
  ['up to ten hours', 10.5, hours(0, 2, 4, 6, 8, 10)],
])('getDurationTicks returns ticks for %s', (_, top, ticks) => {
  expect(getDurationTicks(top * 3600)).toEqual(ticks);
});

it.each([
  [0, '0'],
  [2.5, '2.5'],
  [999, '999'],
  [1000, '1K'],
  [1500, '1.5K'],
  [2_000_000, '2M'],
])('compactNumber formats %d as %s', (value, text) => {
  expect(compactNumber(value)).toBe(text);
});

it('compares each day with the first daily goal that was active', () => {
  const goal = (target: number, start: number, end: number | null, frequency: Frequency = Frequency.Daily) => ({
    target,
    frequency,
    start: new Date(2026, 2, start).toISOString(),
    end: end === null ? null : new Date(2026, 2, end).toISOString(),
  });
  // The weekly goal must be ignored although it comes first and covers every day. The goal of 5000
  // applies on 2 and 3 March, its end day included, and 9000 from 4 March. On 1 March there is no
  // daily goal, which gives 0 and never counts as met.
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

describe('goals', () => {
  const goal = (
    id: string,
    start: string,
    end: string | null,
    displayUnit: Unit = Unit.Km,
    frequency: Frequency = Frequency.Daily,
  ) => ({id, type: 'running', start, end, displayUnit, frequency});
  const ids = (goals: {id: string}[]) => goals.map(({id}) => id).join(' ');

  // The current goal comes first despite its earlier start. The others follow by end date: 9, 2,
  // then 1 March. The goal for steps is filtered out.
  it('are sorted with the current one first, then the most recent', () => {
    const goals = [
      goal('old', '2026-01-01', '2026-03-01'),
      goal('ended', '2026-03-01', '2026-03-02'),
      goal('ended later', '2026-03-01', '2026-03-09'),
      goal('current', '2026-02-28', null),
      {...goal('steps', '2026-04-01', null), type: 'steps'},
    ];
    expect(ids(getGoalsOfType(goals, 'running'))).toBe('current ended later ended old');
  });

  // The last column holds the charted ids. A weekly goal may decide the unit but is never charted
  // itself.
  it.each([
    ['distance without a goal', [], false, ''],
    ['duration for a daily goal in minutes', [goal('a', '2026', null, Unit.Min)], true, 'a'],
    ['duration for a weekly goal in hours', [goal('a', '2026', null, Unit.H, Frequency.Weekly)], true, ''],
    [
      'the unit of the daily goal, whatever the weekly one uses',
      [goal('a', '2026', null, Unit.Min, Frequency.Weekly), goal('b', '2026', null)],
      false,
      'b',
    ],
    [
      'no earlier goal with another kind of unit',
      [goal('new', '2026', null, Unit.Min), goal('old', '2025', '2026', Unit.Km)],
      true,
      'new',
    ],
  ])('chart %s', (_, goals, isTimeCharted, charted) => {
    const read = getOverviewGoals(goals);
    expect(read.showsDuration).toBe(isTimeCharted);
    expect(ids(read.chartedGoals)).toBe(charted);
  });
});

it('getPace returns 0 without a duration or distance', () => {
  // 3300 seconds over 10 km are 330 per km. A distance of 0 must not give Infinity.
  expect([getPace(3300, 10), getPace(3300, 0), getPace(null, 10)]).toEqual([330, 0, 0]);
});

it('counts a workout without details as completed', () => {
  // Null counts as 100, and so does a log without any workout: 0, 81, 100 and 100 average 70.25,
  // rounded to 70.
  const logs = [0, 81, null].map(completionPct => ({workoutActivity: {completionPct}}));
  expect(getAverageCompletion([...logs, {workoutActivity: null}])).toBe(70);
  expect(getAverageCompletion([])).toBe(0);
});

it('getFirstOfDay returns the first log of each local day', () => {
  const at = (id: string, day: number, hour: number) => ({id, trackedAt: new Date(2026, 2, day, hour).toISOString()});
  // Built from local times, so the result is the same in any time zone. "a" wins over the earlier
  // "b" because it is listed first, "c" at midnight already belongs to the next day, and "e" has
  // no date.
  const logs = [at('a', 5, 23), at('b', 5, 8), at('c', 6, 0), at('d', 5, 12), {id: 'e', trackedAt: null}];
  expect([...getFirstOfDay(logs)]).toEqual(['a', 'c']);
});
