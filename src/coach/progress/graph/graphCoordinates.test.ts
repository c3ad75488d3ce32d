/*
 * Checks the geometry of the progress graph, from scaling points to pixels to finding the check-in
 * near a position. The draw helper builds a graph 100 pixels wide over 100 days, so an x in the
 * expectations is also a day number. With a height of 140, weights span y 0 to 110, since 0.85 *
 * 140 - 9 = 110, and calories span 77 to 110. The lookup tests reuse the points that draw returns,
 * because merging check-ins of one day happens there.
 */
import {addDays, addHours} from 'date-fns';

import {SystemMeasurementMetric} from '@/shared/measurement';

import type {MeasurementRecord} from '../progressRecord';
import {
  findNearestPoint,
  findNeighbour,
  findPoint,
  getChartCoordinates,
  getGraphCoordinates,
  getTimeFrame,
} from './graphCoordinates';

const start = new Date(2026, 0, 1, 9);

/**
 * The id defaults to the day, so two check-ins on the same day need explicit ids to be told apart.
 * The cast is needed because the other fields of a record are left out.
 */
const checkIn = (day: number, weight?: number, id = `day ${day}`) =>
  ({
    id,
    measuredAt: addDays(start, day),
    metrics: weight === undefined ? {} : {[SystemMeasurementMetric.Weight]: weight},
  }) as unknown as MeasurementRecord;

const draw = (measurementHistory: MeasurementRecord[], options = {}) =>
  getGraphCoordinates({
    height: 140,
    width: 100,
    startDate: start,
    endDate: addDays(start, 100),
    energyHistory: [],
    measurementHistory,
    hasAnyWeightMeasurements: true,
    goalWeight: null,
    today: addDays(start, 60),
    // Kilograms stay as they are, so the expected y values follow directly from the weights.
    convertWeight: kilograms => kilograms,
    ...options,
  });
const places = (points: {x: number; y: number}[]) => points.map(({x, y}) => [x, y]);

it('scales points proportionally and keeps the last one of those at the same x', () => {
  const points = [
    {x: 0, y: 80},
    {x: 10, y: 75},
    {x: 10.4, y: 70},
    {x: 20, y: 78},
  ];
  // Values from 70 to 80 fill 100 pixels, so 78 lands at 100 - 80 + 5 = 25. The x of 10.4 rounds
  // to 10 and replaces the point before it.
  const scaled = getChartCoordinates({points, width: 20, height: 100, minX: 0, maxX: 20, offsetY: 5});
  expect(places(scaled)).toEqual([
    [0, 5],
    [10, 105],
    [20, 25],
  ]);
});

describe('weight line', () => {
  // With the goal of 70 the range is 10 and a kilogram takes 11 pixels, so 75 lands at 110 - 55 =
  // 55. Equal weights have no range, which makes the scale 0 and leaves them at 110.
  it.each([
    [
      'includes the goal in the scale',
      [checkIn(0, 80), checkIn(50, 75)],
      70,
      [
        [0, 0],
        [50, 55],
      ],
      [100, 110],
    ],
    [
      'leaves out check-ins before the first weight',
      [checkIn(0), checkIn(10, 0), checkIn(20, 80), checkIn(30, 70)],
      null,
      [
        [20, 0],
        [30, 110],
      ],
      undefined,
    ],
    [
      'draws equal weights at the bottom',
      [checkIn(0, 80), checkIn(10, 80)],
      null,
      [
        [0, 110],
        [10, 110],
      ],
      undefined,
    ],
  ])('%s', (_, history, goalWeight, weights, goal) => {
    const {metricsCoords, goalPoint} = draw(history, {goalWeight});
    expect(places(metricsCoords)).toEqual(weights);
    expect(goalPoint && [goalPoint.x, goalPoint.y]).toEqual(goal);
  });
});

it('limits the calorie line to the days of the weight line', () => {
  // The energies are 2000, 1900, 1800 and 1700. The entry of day -10 is the last one before the
  // start and sets the left edge, while day 90 lies after today and is dropped.
  const energyHistory = [-30, -10, 20, 90].map((day, index) => ({
    date: addDays(start, day),
    energy: 2000 - index * 100,
  }));
  const {calorieCoords} = draw([checkIn(0, 80), checkIn(20, 79)], {energyHistory});
  // 1900 at the start, then 1800 from day 20 until today
  expect(places(calorieCoords)).toEqual([
    [0, 77],
    [20, 110],
    [60, 110],
  ]);
});

it('covers all check-ins and the coaching period', () => {
  const history = [checkIn(0, 80), checkIn(27, 79)];
  // Months are counted from the first check-in, not from an earlier period start: 60 / 30 = 2
  // although the frame covers 67 days.
  const days = (clientPeriod: Parameters<typeof getTimeFrame>[0]['clientPeriod']) => {
    const {startDate, endDate, months} = getTimeFrame({measurementHistory: history, clientPeriod});
    return [startDate, endDate, months];
  };
  expect(days(null)).toEqual([start, addDays(start, 30), 1]);
  const period = {startAt: addDays(start, -7), endAt: addDays(start, 60), periodTotalWeeks: null};
  expect(days(period)).toEqual([period.startAt, period.endAt, 2]);
  expect(days({...period, endAt: addDays(start, 7)})).toEqual([period.startAt, addDays(start, 30), 1]);
});

it('finds the nearest point, the neighbours and the point of a merged check-in', () => {
  const morning = checkIn(20, 79, 'morning');
  const evening = {...checkIn(20, 78, 'evening'), measuredAt: addHours(morning.measuredAt, 10)};
  const points = draw([checkIn(0, 80), checkIn(10, 79), morning, evening, checkIn(30, 77)]).metricsCoords;
  expect(points.map(({measurementId}) => measurementId)).toEqual(['day 0', 'day 10', 'evening', 'day 30']);
  // An x of 5 is equally far from 0 and 10, and the left point wins.
  const nearest = [-50, 5, 6, 999].map(x => findNearestPoint(points, x)?.measurementId);
  expect(nearest).toEqual(['day 0', 'day 0', 'day 10', 'day 30']);

  expect(findPoint(points, morning)?.measurementId).toBe('evening');
  const beside = (record: MeasurementRecord) =>
    (['before', 'after'] as const).map(direction => findNeighbour(points, record, direction)?.measurementId);
  // The morning has no point of its own, so the evening point that replaced it counts as its later
  // neighbour.
  expect(beside(morning)).toEqual(['day 10', 'evening']);
  expect(beside(evening)).toEqual(['day 10', 'day 30']);
  expect(beside(checkIn(30, 77))).toEqual(['evening', undefined]);
});
