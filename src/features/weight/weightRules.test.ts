/*
 * Checks the weight feature's calculations as plain functions, without rendering anything: form
 * validation, timestamps, target limits and dates, chart axes and progress. Most tests are tables
 * whose rows hold the inputs followed by the expected result. The cases that depend on the current
 * time pass in a fixed one, so their results don't change with the day they run.
 */
import {differenceInCalendarDays} from 'date-fns';

import {measureConverter} from '@/shared/measurement';

import {getTargetBounds, getTargetDate, getWeightGoalSchema} from './edit/weightGoalRules';
import {getMeasuredAt, getWeightLogSchema} from './logging/weightLogForm';
import {getMonthTicks, getTimeRange, getValueRange} from './progress/chartAxes';
import type {WeightGoalInProgress} from './useWeightGoal';
import {getDisplayedWeightGoal, getWeightProgress} from './widget/weightProgress';

/**
 * Returns the last part of the key and the value, if there is one. A key ending in "min_value"
 * with the value "30 kg" gives "min_value 30 kg", so the expected messages don't depend on
 * translations.
 */
const t = (key: string, values?: Record<string, unknown>) =>
  [key.split('.').at(-1), values?.value].filter(Boolean).join(' ');

/**
 * Undefined if the input was accepted, so a row that expects messages fails when there is no
 * error.
 */
const messageOf = (result: {error?: {issues: {message: string}[]}}) => result.error?.issues.map(({message}) => message);

describe('a logged weight', () => {
  // One decimal, which hides part of the limit: 30 kg is 66.139 lb and is shown as 66.1.
  const inPounds = (kilograms: number) => Math.round(measureConverter(kilograms, 'kg', 'lb') * 10) / 10;
  const schemas = {
    metric: getWeightLogSchema(t, {toKilograms: typed => typed, format: kilograms => `${kilograms} kg`}),
    imperial: getWeightLogSchema(t, {
      // Typed pounds are converted before the limits apply: 66.1 lb is 29.98 kg and too light,
      // while 66.2 lb is 30.03 kg and accepted.
      toKilograms: typed => measureConverter(typed, 'lb', 'kg'),
      format: kilograms => `${inPounds(kilograms)} lbs`,
    }),
  };

  it.each([
    ['metric', ' 72,5 ', 72.5],
    ['metric', '30', 30],
    ['metric', '600', 600],
    ['metric', '', ['required']],
    ['metric', '  ', ['required']],
    ['metric', '7.2.5', ['must_be_a_number']],
    ['metric', '29.9', ['min_value 30 kg']],
    // The limits are exact, even if they are displayed rounded.
    ['imperial', '66.1', ['min_value 66.1 lbs']],
    ['imperial', '66.2', 30.03],
    ['imperial', '1322.7', 599.97],
    ['imperial', '1322.8', ['max_value 1322.8 lbs']],
  ] as const)('%s: validates %j', (system, weight, expected) => {
    const result = schemas[system].safeParse({date: new Date(), weight});
    // A number means that the weight is accepted and converted to kilograms, within 0.005. An
    // array lists the expected messages.
    expect(typeof expected === 'number' ? result.data?.weight : messageOf(result)).toEqual(
      typeof expected === 'number' ? expect.closeTo(expected, 2) : expected,
    );
  });

  it.each([
    ['gets the current time if it is for another day', '2026-03-04T08:20', undefined, '2026-03-04T17:45:30'],
    // The picker drops the seconds, even if the date hasn't changed.
    ['gets the current time if it is for today', '2026-03-06T17:45', undefined, '2026-03-06T17:45:30'],
    ["keeps its time if the day doesn't change", '2026-03-04T08:20', '2026-03-04T08:20:12', '2026-03-04T08:20:12'],
    ['gets the current time if the day changes', '2026-03-05T08:20', '2026-03-04T08:20:12', '2026-03-05T17:45:30'],
  ])('%s', (_, chosen, stored, measuredAt) => {
    // The arguments are the chosen date, the current time and, when an existing log is edited, its
    // stored date.
    const date = getMeasuredAt(
      new Date(chosen),
      new Date('2026-03-06T17:45:30'),
      stored ? new Date(stored) : undefined,
    );
    expect(date).toEqual(new Date(measuredAt));
  });
});

describe('a target weight', () => {
  // The limits are 18.5 and 30 times the squared height in metres: 18.5 × 1.8² = 59.94 and 30 ×
  // 1.8² = 97.2. A current weight outside them widens the range, so 100 kg raises the maximum and
  // 50 kg lowers the minimum.
  it.each([
    [180, 80, 59.94, 97.2],
    [180, 100, 59.94, 100],
    [180, 50, 50, 97.2],
  ])('at %i cm and %i kg is limited to %f–%f kg', (height, weight, min, max) => {
    expect(getTargetBounds(height, weight)).toEqual({min: expect.closeTo(min), max: expect.closeTo(max)});
  });

  const healthy = {min: 59.9, max: 97.2};
  it.each([
    ['75,5', healthy, undefined],
    ['59.9', healthy, undefined],
    ['59.8', healthy, 'too_small target_weight_low'],
    ['97.3', healthy, 'too_big target_weight_high'],
    ['', healthy, 'invalid_type required'],
    ['abc', healthy, 'invalid_type must_be_a_number'],
    ['450', getTargetBounds(undefined, 80), undefined],
    ['451', null, 'too_big target_weight_high'],
  ])('of %j is validated against %j', (targetWeight, bounds, problem) => {
    // Only the first issue is compared. It is undefined if the target is valid.
    const issue = getWeightGoalSchema(t, bounds).safeParse({targetWeight}).error?.issues[0];
    expect(issue && `${issue.code} ${issue.message}`).toBe(problem);
  });

  // 5 kg at 0.5 kg per week takes 10 weeks, or 70 days. 3.9 kg takes 54.6 days, and the fraction
  // is dropped.
  it.each([
    [80, 75, 0.5, 70],
    [176.4, 165.4, 1.1, 70],
    [75.9, 72, 0.5, 54],
    [80, 80, 0.5, 0],
  ])('from %f to %f at %f per week takes %i days', (current, target, rate, days) => {
    const now = new Date(2026, 5, 1, 12);
    expect(differenceInCalendarDays(getTargetDate(now, target - current, rate), now)).toBe(days);
  });
});

describe('chart axis', () => {
  const day = (date: string) => new Date(`${date}T12:00`);
  const now = day('2026-06-16');

  // With weights from a single month the range ends three months after the last one, otherwise two
  // months after it. In the last row the start is moved to six months before the end, which leaves
  // out the oldest weight.
  it.each([
    ['no weights', [], '2026-06-16', '2026-09-16', 3],
    ['one month', ['2026-03-15', '2026-03-20'], '2026-03-15', '2026-06-20', 4],
    ['several months', ['2026-03-16', '2026-06-01'], '2026-03-16', '2026-08-01', 5],
    ['more months than it can show', ['2025-01-01', '2026-06-10'], '2026-02-10', '2026-08-10', 7],
  ])('has a range for %s', (_, dates, start, end, ticks) => {
    const range = getTimeRange(dates.map(day), now);
    expect(range).toEqual({start: day(start), end: day(end)});
    expect(getMonthTicks(range)).toHaveLength(ticks);
  });
});

it.each([
  [
    [80.1, 80.3],
    [80, 80.5],
    [80, 80.5],
  ],
  [
    [80.2, 81.1],
    [80, 81.5],
    [80, 80.5, 81, 81.5],
  ],
  [
    [76, 84.2],
    [76, 84.5],
    [76, 78, 80, 82, 84],
  ],
  [
    [80.1, 80.1],
    [75.1, 85.1],
    [76, 78, 80, 82, 84],
  ],
])('chart of %j has grid lines at whole and half values', (values, range, lines) => {
  // The range is widened to the nearest halves, so 80.2–81.1 becomes 80–81.5. Equal values get 5
  // on either side, because a range without height couldn't be drawn.
  expect(getValueRange(values)).toEqual({range, lines});
});

describe('weight goal progress', () => {
  // From 80 kg to 70 kg, with 4 of the 10 kg lost: 40%. Each row overrides some of these fields.
  const goal = {type: 'deficit', targetInKilograms: 70, currentWeight: 76, completedAt: null} as const;
  const getGoal = (changes: object, initialWeight: number | null = 80) =>
    getDisplayedWeightGoal({weightGoal: {...goal, ...changes}, initialWeight} as WeightGoalInProgress);

  it.each([
    ['in progress', {}, 40],
    ['that starts at the previous milestone', {previousWeightGoal: {targetInKilograms: 78}}, 25],
    ['past its target', {currentWeight: 69}, 110],
    ['moving in the wrong direction', {currentWeight: 82}, 0],
    ['to gain weight', {type: 'surplus', targetInKilograms: 90, currentWeight: 81}, 10],
    ['that has been completed', {completedAt: '2026-01-01'}, 100],
    ['that started at its target', {targetInKilograms: 80}, 100],
  ])('is calculated for a goal %s', (_, changes, percent) => {
    expect(getWeightProgress(getGoal(changes)!)).toBe(percent);
  });

  // A current weight of 0 counts as missing.
  it('is empty without an initial or current weight', () => {
    expect([
      getGoal({}, null),
      getGoal({currentWeight: 0}),
      getDisplayedWeightGoal({weightGoal: null, initialWeight: 80}),
    ]).toEqual([null, null, null]);
  });
});
