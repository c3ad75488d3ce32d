/*
 * Checks the figures shown beside the graph: changes in weight and circumferences, average daily
 * steps, and the week of the coaching period. Histories run from oldest to newest, and most cases
 * pick a record from one by its index and compare it with those before it. Dates are built in
 * local time, except in the time zone test, which fixes the client's offset to prove that the
 * result doesn't depend on where the code runs.
 */
import {TrackingActivitySource} from '@/api/schemaTypes.generated';
import {SystemMeasurementMetric as Metric} from '@/shared/measurement';

import {getCircumferences, getWeightChanges} from './details/measurementChanges';
import {getDifferenceFromLastMeasurement, getTrackingStepsInMeasurementPeriod} from './details/trackedSteps';
import {getPeriodWeeks} from './periodWeeks';
import type {MeasurementRecord} from './progressRecord';

/**
 * The month index 2 is March. Day 0 rolls back to the last day of February, which the week test
 * uses.
 */
const at = (day: number, hour = 9, minute = 0) => new Date(2026, 2, day, hour, minute);

const checkIn = (day: number, metrics: Record<number, number | null>): MeasurementRecord => ({
  __typename: 'Measurement',
  id: `day ${day}`,
  metrics,
  measuredAt: at(day),
  weightMeasuredAt: at(day),
  note: null,
  readAt: null,
  createdAt: at(day),
  coachFormResponseId: null,
  bodySnapshot: null,
});

describe('weight changes', () => {
  // Null and zero both count as not weighed, so 80 is the first weight. The last case gives 78 -
  // 80 = -2 in total and 78 - 79.5 = -1.5 since the previous check-in.
  const {Weight} = Metric;
  // Two check-ins before the first weight
  const history = [null, 0, 80, 79.5, 78].map((weight, index) => checkIn(index + 1, {[Weight]: weight}));
  it.each([
    ['are undefined before the first weight', 0, undefined, undefined],
    ['are undefined for a weight of zero', 1, undefined, undefined],
    ['are zero for the first weight', 2, 0, undefined],
    ['include the change since the previous check-in', 3, -0.5, -0.5],
    ['add up over several check-ins', 4, -2, -1.5],
  ])('%s', (_, index, total, sincePrevious) => {
    expect(getWeightChanges(history, history[index]!)).toEqual({total, sincePrevious});
  });
});

describe('circumferences', () => {
  const {WaistCirc, HipCirc, ThighCirc} = Metric;
  const history = [
    checkIn(1, {[WaistCirc]: 90}),
    checkIn(8, {[WaistCirc]: 89, [HipCirc]: null, [ThighCirc]: 0}),
    checkIn(15, {[HipCirc]: 100}),
    checkIn(22, {[WaistCirc]: 87, [HipCirc]: 99}),
  ];
  // Each change is measured against the first value of the same circumference, so a hip that joins
  // later raises the total but not the total change. In the last case 87 + 99 = 186, and -3 - 1 =
  // -4.
  it.each([
    // The hip is first measured two weeks later and doesn't count before.
    ['start without a change', 0, 90, 0, [['waist', 90, 0, true]]],
    ['change after a week', 1, 89, -1, [['waist', 89, -1, true]]],
    [
      'use the previous value if one is missing',
      2,
      189,
      -1,
      [
        ['waist', 89, -1, false],
        ['hip', 100, 0, true],
      ],
    ],
    [
      'include all measured ones',
      3,
      186,
      -4,
      [
        ['waist', 87, -3, true],
        ['hip', 99, -1, true],
      ],
    ],
  ])('%s', (_, index, total, totalChange, metrics) => {
    // The thigh has a name although no case expects it, so a zero wrongly taken as a measurement
    // would show up readably.
    const names: Partial<Record<Metric, string>> = {[WaistCirc]: 'waist', [HipCirc]: 'hip', [ThighCirc]: 'thigh'};
    const found = getCircumferences(history, history[index]!);
    expect(found).toMatchObject({total, totalChange});
    expect(found.metrics.map(one => [names[one.metric], one.current, one.change, one.isCurrent])).toEqual(metrics);
  });
});

it('averages the daily steps between two check-ins', () => {
  const steps = [
    {count: 100_000, trackedAt: at(1, 9)}, // at the time of the first check-in: doesn't count
    {count: 7000, trackedAt: at(1, 17)}, // logged by hand: this time of day occurs eight times in the week
    {count: 28_004, trackedAt: at(5)},
    {count: 14_000, trackedAt: at(8, 18)}, // at the time of the second check-in: counts
    {count: 600, trackedAt: at(8, 20)},
    {count: 500, trackedAt: at(9, 0)},
  ];
  const history = [at(1), at(8, 18), at(8, 21), at(10)].map((measuredAt, index) => ({id: String(index), measuredAt}));
  // A period excludes its start and includes its end. The second one adds 7000 + 28,004 + 14,000 =
  // 49,004 and divides by 7, rounded to 7001. The first has no check-in before it and yields 0,
  // and a period within one day divides by 1.
  expect(getTrackingStepsInMeasurementPeriod(history, steps).map(({avgDailySteps}) => avgDailySteps)).toEqual([
    0,
    7001, // 49,004 in 7 days
    600, // both check-ins on the same day
    250, // 500 in 2 days
  ]);
  expect(
    [
      [7001, 8001],
      [8001, 7001],
      [5, 5],
    ].map(([now, before]) => getDifferenceFromLastMeasurement(now!, before!)),
  ).toEqual(['- 1000', '+ 1000', '± 0']);
});

it.each(['Z', '+14:00', '-10:00'])('counts seven days for a week in the client’s time zone %s', zone => {
  const moment = (day: number, time: string) => new Date(`2026-03-${String(day).padStart(2, '0')}T${time}${zone}`);
  // Phones record a day's steps at midnight.
  const steps = Array.from({length: 20}, (_, index) => ({
    count: 7000,
    source: TrackingActivitySource.GoogleFit,
    trackedAt: moment(index + 1, '00:00:00'),
  }));
  // Seven midnights lie between the first two check-ins, although only 6 days and 10 hours pass.
  // At +14:00 they fall on 2 and 8 March in UTC, so counting calendar days there would give 6
  // instead of 7.
  const history = [moment(2, '21:00:00'), moment(9, '07:00:00'), moment(16, '08:00:00')];
  const periods = getTrackingStepsInMeasurementPeriod(
    history.map((measuredAt, index) => ({id: String(index), measuredAt})),
    steps,
  );
  expect(periods.map(({avgDailySteps}) => avgDailySteps)).toEqual([0, 7000, 7000]);
});

// Only full days count, so 23:00 on the 7th is 0 days away and still in week 1, while 8:00 on that
// day is -1 and falls in week -1. Eight full days before the start give week -2.
it.each([
  [at(8), 1],
  [at(14, 23), 1],
  [at(15), 2],
  [at(7, 23), 1],
  [at(7, 8), -1],
  [at(1), -1],
  [at(1, 8), -1],
  [at(0, 8), -2],
])('%s is in week %i of a coaching period that starts on 8 March at 9:00', (date, week) => {
  const period = {startAt: at(8), endAt: new Date(2026, 4, 30), periodTotalWeeks: null};
  // The period has 82 full days, and 82 / 7 rounds up to 12 weeks.
  expect(getPeriodWeeks(period, date)).toEqual({week, total: 12});
});
