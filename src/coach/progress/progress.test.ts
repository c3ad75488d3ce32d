import {SystemMeasurementMetric as Metric} from '@/shared/measurement';

import {getCircumferences, getWeightChanges} from './details/changes';
import {getDifferenceFromLastMeasurement, getTrackingStepsInMeasurementPeriod} from './details/trackedSteps';
import {getPeriodWeeks} from './periodWeeks';
import type {MeasurementRecord} from './progressRecord';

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

describe('the change of the weight', () => {
  const {Weight} = Metric;
  // Two check-ins before the first time on the scales
  const late = [null, 0, 80, 79.5, 78].map((weight, index) => checkIn(index + 1, {[Weight]: weight}));
  it.each([
    ['before the first weight', 0, undefined, undefined],
    ['with a weight of zero', 1, undefined, undefined],
    ['with the first weight', 2, 0, undefined],
    ['then', 3, -0.5, -0.5],
    ['and then', 4, -2, -1.5],
  ])('%s', (_, index, total, sincePrevious) => {
    expect(getWeightChanges(late, late[index]!)).toEqual({total, sincePrevious});
  });
});

describe('the circumferences', () => {
  const {WaistCirc, HipCirc, ThighCirc} = Metric;
  const history = [
    checkIn(1, {[WaistCirc]: 90}),
    checkIn(8, {[WaistCirc]: 89, [HipCirc]: null, [ThighCirc]: 0}),
    checkIn(15, {[HipCirc]: 100}),
    checkIn(22, {[WaistCirc]: 87, [HipCirc]: 99}),
  ];
  it.each([
    // The hip is measured two weeks later: it counts for nothing until then.
    ['at first', 0, 90, 0, [['waist', 90, 0, true]]],
    ['one week on', 1, 89, -1, [['waist', 89, -1, true]]],
    [
      'with a measure of the week before',
      2,
      189,
      -1,
      [
        ['waist', 89, -1, false],
        ['hip', 100, 0, true],
      ],
    ],
    [
      'with all of them',
      3,
      186,
      -4,
      [
        ['waist', 87, -3, true],
        ['hip', 99, -1, true],
      ],
    ],
  ])('%s', (_, index, total, totalChange, metrics) => {
    const names: Partial<Record<Metric, string>> = {[WaistCirc]: 'waist', [HipCirc]: 'hip', [ThighCirc]: 'thigh'};
    const found = getCircumferences(history, history[index]!);
    expect(found).toMatchObject({total, totalChange});
    expect(found.metrics.map(one => [names[one.metric], one.current, one.change, one.isOwn])).toEqual(metrics);
  });
});

it('the steps of an average day lie between two check-ins', () => {
  const steps = [
    {count: 100_000, trackedAt: at(1, 9)}, // at the moment of the first: before it
    {count: 7000, trackedAt: at(1, 20)},
    {count: 28_004, trackedAt: at(5)},
    {count: 14_000, trackedAt: new Date(2026, 2, 8, 23, 59, 59, 999)}, // the end of the day still counts
    {count: 500, trackedAt: at(9, 0)},
  ];
  const history = [at(1), at(8, 18), at(8, 21), at(10)].map((measuredAt, index) => ({id: String(index), measuredAt}));
  expect(getTrackingStepsInMeasurementPeriod(history, steps).map(({avgDailySteps}) => avgDailySteps)).toEqual([
    0,
    7001, // 49,004 in 7 days
    14_000, // on the same day: not divided
    7250, // 14,500 in 2 days: the evening after a check-in belongs to both
  ]);
  expect(
    [
      [7001, 8001],
      [8001, 7001],
      [5, 5],
    ].map(([now, before]) => getDifferenceFromLastMeasurement(now!, before!)),
  ).toEqual(['- 1000', '+ 1000', '± 0']);
});

it.each([
  [at(8), 1],
  [at(14, 23), 1],
  [at(15), 2],
  [at(7, 23), 1],
  [at(7, 8), -1],
  [at(1), -1],
  [at(1, 8), -1],
  [at(0, 8), -2],
])('%s lies in week %i of a coaching that starts on 8 March at 9', (date, week) => {
  const period = {startAt: at(8), endAt: new Date(2026, 4, 30), periodTotalWeeks: null};
  expect(getPeriodWeeks(period, date)).toEqual({week, total: 12});
});
