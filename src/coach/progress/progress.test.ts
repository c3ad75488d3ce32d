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
    {count: 14_000, trackedAt: at(8, 18)}, // at the moment of the second: it still counts
    {count: 600, trackedAt: at(8, 20)},
    {count: 500, trackedAt: at(9, 0)},
  ];
  const history = [at(1), at(8, 18), at(8, 21), at(10)].map((measuredAt, index) => ({id: String(index), measuredAt}));
  expect(getTrackingStepsInMeasurementPeriod(history, steps).map(({avgDailySteps}) => avgDailySteps)).toEqual([
    0,
    7001, // 49,004 in 7 days
    600, // on the same day: not divided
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

it.each(['Z', '+14:00', '-10:00'])('takes seven days of seven, wherever the client’s begin: %s', zone => {
  const moment = (day: number, time: string) => new Date(`2026-03-${String(day).padStart(2, '0')}T${time}${zone}`);
  // As a phone sends them: a day’s steps stand at its beginning.
  const steps = Array.from({length: 20}, (_, index) => ({count: 7000, trackedAt: moment(index + 1, '00:00:00')}));
  const history = [moment(2, '21:00:00'), moment(9, '07:00:00'), moment(16, '08:00:00')];
  const periods = getTrackingStepsInMeasurementPeriod(
    history.map((measuredAt, index) => ({id: String(index), measuredAt})),
    steps,
  );
  expect(periods.map(({avgDailySteps}) => avgDailySteps)).toEqual([0, 7000, 7000]);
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
