/*
 * Checks which celebrations are due and in what order, when a goal may be celebrated again, and
 * when a streak can freeze. Goals are built by `createGoal`, records are plain stubs, and time and
 * locale are passed in, so the results don't depend on the day the tests run.
 */
import {addDays, startOfDay} from 'date-fns';
import {da, enUS} from 'date-fns/locale';

import {
  Frequency,
  TrackingGoalDisplayUnitType,
  TrackingGoalStreakLogType,
  TrackingGoalType,
} from '@/api/schemaTypes.generated';

import {
  type CelebrationRecords,
  getCanFreeze,
  getCelebrations,
  getShouldCelebrateGoal,
  getUnsentStreaks,
} from './celebrations';
import type {StreakGoal} from './useStreakGoals';

const {Steps, Running, Cycling} = TrackingGoalType;
/**
 * Months count from zero: this is Wednesday, 10 June 2026, at noon.
 */
const now = new Date(2026, 5, 10, 12);

const noRecords: CelebrationRecords = {getLastCelebration: () => undefined, getCelebratedLength: () => undefined};

interface Given {
  steps?: number;
  target?: number;
  streak?: number;
  celebrated?: boolean;
}

/**
 * By default the goal has 0 of 8000 steps and no streak, so nothing is due until a test asks for
 * it. The log lies at the start of the fixed day, which makes it count for a daily goal.
 */
const createGoal = (type: TrackingGoalType, given: Given = {}): StreakGoal => ({
  __typename: 'TrackingGoalWithLogs',
  id: `goal ${type}`,
  profileId: 'client',
  type,
  target: given.target ?? 8000,
  displayUnit: TrackingGoalDisplayUnitType.Steps,
  frequency: Frequency.Daily,
  start: null,
  end: null,
  createdByClient: true,
  logs: [
    {
      __typename: 'TrackingGoalLog',
      stepsCount: given.steps ?? 0,
      distanceInMeters: null,
      durationInSeconds: null,
      energyInCalories: null,
      trackedAt: startOfDay(now).toISOString(),
    },
  ],
  streak:
    given.streak === undefined
      ? null
      : {
          __typename: 'Streak',
          id: `streak ${type}`,
          length: given.streak,
          celebrated: given.celebrated ?? false,
          logs: [],
        },
});

/**
 * Reduces the result to ids, which tell a goal from its streak and keep the order visible.
 */
const list = (goals: StreakGoal[], records = noRecords) => getCelebrations(goals, records, now, enUS).map(({id}) => id);

describe('getCelebrations', () => {
  // 7999 of 8000 is 99.99 %, which would pass if the check used a rounded percentage.
  it.each<[string, Given, string[]]>([
    ['returns a reached goal', {steps: 8000}, ['goal steps']],
    ['skips a goal that only rounds up to 100 %', {steps: 7999}, []],
    ['skips a goal without a target', {steps: 10, target: 0}, []],
    ['skips the first day of a streak', {streak: 1}, []],
    ['returns a streak from its second day on', {streak: 2}, ['streak steps']],
    ['skips a streak that was already celebrated', {streak: 2, celebrated: true}, []],
    ['returns a reached goal and its streak', {steps: 9000, streak: 5}, ['goal steps', 'streak steps']],
  ])('%s', (_name, given, expected) => {
    expect(list([createGoal(Steps, given)])).toEqual(expected);
  });

  it('returns goals with a streak first, unless the goal was already celebrated', () => {
    // Listed in the reverse of the expected order, so a result that merely kept the input order
    // would fail.
    const goals = [
      createGoal(Cycling, {streak: 3}),
      createGoal(Running, {steps: 9000}),
      createGoal(Steps, {steps: 9000, streak: 3}),
    ];
    expect(list(goals)).toEqual(['goal steps', 'streak steps', 'goal running', 'streak cycling']);
    // With the steps goal already celebrated, its streak stands alone and falls into the last
    // group, behind the cycling streak that precedes it in the input.
    const getLastCelebration = (type: TrackingGoalType) => (type === Steps ? now : undefined);
    expect(list(goals, {...noRecords, getLastCelebration})).toEqual(['goal running', 'streak cycling', 'streak steps']);
  });

  it('skips a streak that was celebrated offline, until it grows', () => {
    // The record says 3. A streak of 3 is therefore only waiting to be sent, while one of 4 is due
    // again.
    const records = {...noRecords, getCelebratedLength: () => 3};
    expect(list([createGoal(Steps, {streak: 3})], records)).toEqual([]);
    expect(getUnsentStreaks([createGoal(Steps, {streak: 3})], records)).toEqual(['streak steps']);
    expect(list([createGoal(Steps, {streak: 4})], records)).toEqual(['streak steps']);
    expect(getUnsentStreaks([createGoal(Steps, {streak: 4})], records)).toEqual([]);
  });
});

/**
 * The last day of a Danish week but the first of an American one, so Saturday the 13th is in the
 * same week for `da` and in the previous one for `enUS`.
 */
const sunday = new Date(2026, 5, 14, 12);

// The last two weekly cases rule out comparing week numbers or years alone: 11 June 2025 has the
// same week number as 10 June 2026, and 30 December 2025 shares its week with 2 January 2026.
it.each([
  ['doesn’t celebrate a daily goal twice on the same day', Frequency.Daily, startOfDay(now), now, da, false],
  ['celebrates a daily goal again on the next day', Frequency.Daily, addDays(startOfDay(now), -0.01), now, da, true],
  [
    'doesn’t celebrate a weekly goal again on Sunday if weeks start on Monday',
    Frequency.Weekly,
    addDays(sunday, -1),
    sunday,
    da,
    false,
  ],
  [
    'celebrates a weekly goal again on Sunday if weeks start on Sunday',
    Frequency.Weekly,
    addDays(sunday, -1),
    sunday,
    enUS,
    true,
  ],
  [
    'celebrates a weekly goal again in the same week of the next year',
    Frequency.Weekly,
    new Date(2025, 5, 11),
    now,
    enUS,
    true,
  ],
  [
    'doesn’t celebrate a weekly goal again in the same week across New Year',
    Frequency.Weekly,
    new Date(2025, 11, 30),
    new Date(2026, 0, 2),
    da,
    false,
  ],
])('%s', (_name, frequency, last, at, locale, expected) => {
  const records = {...noRecords, getLastCelebration: () => last};
  expect(getShouldCelebrateGoal({type: Steps, frequency}, records, at, locale)).toBe(expected);
});

// The last seven days decide. A frozen day among them prevents a freeze, but in the fourth case it
// comes before them and doesn't matter.
it.each([
  ['ccccccc', true],
  ['cccccc', false],
  ['ccccfcc', false],
  ['fccccccc', true],
])('a streak with the days %s (c: completed, f: frozen) can freeze: %s', (days, expected) => {
  // Dates can stay null because `getCanFreeze` reads the types and relies on the order, oldest
  // first.
  const logs = days.split('').map((day, index) => ({
    __typename: 'StreakLog' as const,
    id: String(index),
    loggedAt: null,
    type: day === 'c' ? TrackingGoalStreakLogType.Completed : TrackingGoalStreakLogType.Frozen,
  }));
  expect(getCanFreeze(logs)).toBe(expected);
});
