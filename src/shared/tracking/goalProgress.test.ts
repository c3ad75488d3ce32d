/*
 * Pins down how logged values become a goal's status, percentage and value, both for one day or
 * week and for a list of weeks. The builders below turn short tuples into goals with logs in July
 * 2026, and the tests pass these to the two exported functions. Dates are built in local time, as
 * are the day and week boundaries in the code under test, so the results don't depend on the time
 * zone.
 */
import {enGB, enUS} from 'date-fns/locale';

import type {TrackingGoalLog} from '@/api/schemaTypes.generated';

import {getGoalProgress, getGoalProgressByWeek} from './goalProgress';

/**
 * Spelled out instead of imported, so changing an exported status string makes these tests fail.
 */
const {Completed, PartiallyCompleted, NotStarted} = {
  Completed: 'completed',
  PartiallyCompleted: 'partiallyCompleted',
  NotStarted: 'notStarted',
} as const;

/**
 * `null` steps make a log without a step count, and omitted metres become `null` too.
 */
type Log = [day: number, hour: number, steps: number | null, meters?: number];

/** A time in July 2026, which starts on a Wednesday. */
const at = (day: number, hour = 0) => new Date(2026, 6, day, hour);
/**
 * The goal starts on 1 July at 10:00, so logs from earlier that morning don't count.
 */
const steps = (target: number | null, frequency: 'daily' | 'weekly', ...logs: Log[]) => ({
  target,
  frequency,
  displayUnit: 'steps' as const,
  start: at(1, 10).toISOString(),
  logs: logs.map(
    ([day, hour, stepsCount, distanceInMeters = null]) =>
      ({
        trackedAt: at(day, hour).toISOString(),
        stepsCount,
        distanceInMeters,
        durationInSeconds: null,
        energyInCalories: null,
      }) as Required<TrackingGoalLog>,
  ),
});

/**
 * Leaves the step count `null`, so a total can come from the distances alone.
 */
const miles = (
  target: number,
  frequency: 'daily' | 'weekly',
  ...logs: [day: number, hour: number, meters: number][]
) => ({
  ...steps(target, frequency, ...logs.map(([day, hour, meters]): Log => [day, hour, null, meters])),
  displayUnit: 'mi' as const,
});

describe('getGoalProgress', () => {
  // The columns are the name, goal, status, percentage and value. In the mile cases, each run is
  // rounded to 1609.34 before summing. The total of 3218.68 is 0.01 below the target but within
  // the tolerance of 0.5, whereas 3217.69 is a whole metre short and stays partial.
  it.each([
    ['nothing logged', steps(100, 'daily'), NotStarted, 0, 0],
    ['target exceeded', steps(100, 'daily', [15, 8, 60], [15, 9, 90]), Completed, 150, 150],
    // The percentage rounds to 100, but the goal isn't reached.
    ['one step short of the target', steps(5000, 'daily', [15, 8, 4999]), PartiallyCompleted, 100, 4999],
    ['half a percent rounds up', steps(8, 'daily', [15, 8, 1]), PartiallyCompleted, 13, 1],
    ['logs on another day', steps(100, 'daily', [14, 8, 60]), NotStarted, 0, 0],
    ['logs after the end of the range', steps(100, 'daily', [15, 8, 60], [15, 13, 60]), PartiallyCompleted, 60, 60],
    ['logs without a value for the unit', steps(100, 'daily', [15, 8, null, 5000]), NotStarted, 0, 0],
    ['a target of 0', steps(0, 'daily', [15, 8, 60]), Completed, 0, 60],
    ['missing target in a partial response', steps(null, 'daily', [15, 8, 60]), PartiallyCompleted, 0, 60],
    ['unknown unit', {...steps(2, 'daily', [15, 8, 60]), displayUnit: 'laps' as 'steps'}, NotStarted, 0, undefined],
    [
      'missing frequency in a partial response',
      {...steps(2, 'daily', [15, 8, 60]), frequency: null},
      NotStarted,
      0,
      undefined,
    ],
    ['missing logs in a partial response', {...steps(2, 'daily'), logs: null}, NotStarted, 0, undefined],
    ['two runs of a mile', miles(3218.69, 'daily', [15, 8, 1609.344], [15, 9, 1609.344]), Completed, 100, 3218.68],
    [
      'two runs of a mile in a week',
      miles(3218.69, 'weekly', [13, 8, 1609.344], [15, 9, 1609.344]),
      Completed,
      100,
      3218.68,
    ],
    ['a metre short of two miles', miles(3218.69, 'daily', [15, 8, 3217.69]), PartiallyCompleted, 100, 3217.69],
    ['weekly goal', steps(10_000, 'weekly', [13, 8, 4000], [15, 8, 6000]), Completed, 100, 10_000],
    [
      'weekly goal with logs after the end of the range',
      steps(10_000, 'weekly', [13, 8, 4000], [16, 8, 6000]),
      PartiallyCompleted,
      40,
      4000,
    ],
  ])('%s', (_name, goal, status, completePercentage, value) => {
    // Counts logs up to noon on Wednesday 15 July, starting at midnight for daily goals and on
    // Monday 13 July for weekly ones. A partial match is needed because a daily result also
    // carries its `date`.
    expect(getGoalProgress(goal, at(15), at(15, 12), enGB)).toMatchObject({status, completePercentage, value});
  });

  it("ignores logs from before the goal's start", () => {
    // The 70 steps at 8:00 are dropped, but the 20 logged exactly at the start count, as the bound
    // is inclusive.
    const goal = steps(100, 'daily', [1, 8, 70], [1, 10, 20]);
    expect(getGoalProgress(goal, at(1), at(1, 23), enGB).value).toBe(20);
  });

  it('starts the week on the first day of the locale', () => {
    const goal = steps(100, 'weekly', [12, 8, 30], [13, 8, 50]); // Sunday and Monday
    // The American week starts on Sunday the 12th, so 30 + 50 count. The British one starts on
    // Monday the 13th, which leaves 50.
    expect(getGoalProgress(goal, at(13), at(13, 12), enUS).value).toBe(80);
    expect(getGoalProgress(goal, at(13), at(13, 12), enGB).value).toBe(50);
  });
});

it('a daily goal completes a week if all of its days are complete', () => {
  const days = [6, 7, 8, 9, 10, 11, 12];
  const week = (...logs: Log[]) =>
    getGoalProgressByWeek({trackingGoal: steps(100, 'daily', ...logs), from: at(6), to: at(19), locale: enGB}).map(
      ({status}) => status,
    );
  // Without logs the result is an empty list, not two weeks that haven't started.
  expect(week()).toEqual([]);
  expect(week(...days.map((day): Log => [day, 8, 100]))).toEqual([Completed, NotStarted]);
  // A day without logs has no entry, so the six remaining days are all complete. The week is
  // partial because seven entries are required.
  expect(week(...days.slice(1).map((day): Log => [day, 8, 100]))).toEqual([PartiallyCompleted, NotStarted]);
  // A log of 0 does create an entry for the 9th. There are seven entries then, but one of them
  // hasn't started.
  expect(week(...days.map((day): Log => [day, 8, day === 9 ? 0 : 100]))).toEqual([PartiallyCompleted, NotStarted]);
});
