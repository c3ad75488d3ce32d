import {addDays, differenceInCalendarDays, max, min} from 'date-fns';

import {type ClientPeriod, type EnergyEntry, getWeight, type MeasurementRecord} from '../progressRecord';

export interface GraphPoint {
  /** Empty for calorie points. */
  measurementId: string;
  /** In days since the graph's start. After scaling, in pixels. */
  x: number;
  /** The value. After scaling, in pixels from the top. */
  y: number;
  date: Date;
}

const GOAL_ID = '_goal';
/** Space after the latest check-in if the coaching period ends earlier. */
const DAYS_AFTER_LATEST = 3;
const DAYS_OF_MONTH = 30;

interface TimeFrameSource {
  /** Oldest first, at least one. */
  measurementHistory: readonly MeasurementRecord[];
  clientPeriod: ClientPeriod | null;
}

/** Covers all check-ins and the coaching period. */
export function getTimeFrame({measurementHistory, clientPeriod}: TimeFrameSource) {
  const earliest = measurementHistory[0]!.measuredAt;
  const afterLatest = addDays(measurementHistory.at(-1)!.measuredAt, DAYS_AFTER_LATEST);
  const startDate = min([earliest, clientPeriod?.startAt ?? earliest]);
  const endDate = max([afterLatest, clientPeriod?.endAt ?? afterLatest]);
  return {startDate, endDate, months: differenceInCalendarDays(endDate, earliest) / DAYS_OF_MONTH};
}

interface Scaling<Point> {
  points: readonly Point[];
  width: number;
  height: number;
  minX: number;
  maxX: number;
  offsetY?: number;
}

/** Scales the points to whole pixels. If several share an x, the last one is kept. */
export function getChartCoordinates<Point extends {x: number; y: number}>({
  points,
  width,
  height,
  minX,
  maxX,
  offsetY = 0,
}: Scaling<Point>): Point[] {
  const xs = points.map(({x}) => x);
  const ys = points.map(({y}) => y);
  const left = Math.min(minX, ...xs);
  const lowest = Math.min(...ys);
  const getScale = (pixels: number, range: number) => (range > 0 ? pixels / range : 0);
  const scaleX = getScale(width, Math.max(maxX, ...xs) - left);
  const scaleY = getScale(height, Math.max(...ys) - lowest);

  const scaled: Point[] = [];
  for (const point of points) {
    const x = Math.round(scaleX * (point.x - left));
    const y = Math.round(height - scaleY * (point.y - lowest)) + offsetY;
    if (scaled.at(-1)?.x === x) scaled.pop();
    scaled.push({...point, x, y});
  }
  return scaled.sort((one, other) => one.x - other.x);
}

interface GraphSource {
  height: number;
  width: number;
  startDate: Date;
  endDate: Date;
  energyHistory: readonly EnergyEntry[];
  measurementHistory: readonly MeasurementRecord[];
  hasAnyWeightMeasurements: boolean;
  goalWeight: number | null;
  today: Date;
  /** Converts to the coach's unit. */
  convertWeight: (kilograms: number) => number;
}

export function getGraphCoordinates({
  height,
  width,
  startDate,
  endDate,
  energyHistory,
  measurementHistory,
  hasAnyWeightMeasurements,
  goalWeight,
  today,
  convertWeight,
}: GraphSource) {
  const toDayNumber = (date: Date) => differenceInCalendarDays(date, startDate);
  const span = {width, minX: 0, maxX: toDayNumber(endDate)};

  const weights = measurementHistory
    // Check-ins before the first weigh-in have no weight.
    .filter(record => getWeight(record) || !hasAnyWeightMeasurements)
    .map(record => ({
      measurementId: record.id,
      x: toDayNumber(record.measuredAt),
      y: convertWeight(getWeight(record) ?? 0),
      date: record.measuredAt,
    }));
  // Without a weight, there is no line to the goal.
  const goal =
    goalWeight === null || !weights.some(({y}) => y > 0)
      ? []
      : [{measurementId: GOAL_ID, x: span.maxX, y: convertWeight(goalWeight), date: endDate}];
  const scaled = getChartCoordinates<GraphPoint>({
    ...span,
    points: [...weights, ...goal],
    height: Math.round(0.85 * height - 9),
  });
  return {
    metricsCoords: scaled.filter(({measurementId}) => measurementId !== GOAL_ID),
    goalPoint: scaled.find(({measurementId}) => measurementId === GOAL_ID),
    calorieCoords: getChartCoordinates<GraphPoint>({
      ...span,
      points: getCaloriePoints(energyHistory, toDayNumber, span.maxX, today),
      height: Math.round(0.3 * height - 9),
      offsetY: Math.round(0.55 * height),
    }),
  };
}

/**
 * The calories from the graph's start until today. Entries outside this range only set the values at its edges, so the line
 * covers the same days as the weights.
 */
function getCaloriePoints(
  energyHistory: readonly EnergyEntry[],
  toDayNumber: (date: Date) => number,
  lastDay: number,
  today: Date,
) {
  const end = Math.min(toDayNumber(today), lastDay);
  const points = energyHistory
    .map(({date, energy}) => ({measurementId: '', x: toDayNumber(date), y: energy, date}))
    .sort((one, other) => one.date.getTime() - other.date.getTime());
  const first = points.findLast(({x}) => x <= 0) ?? points[0];
  if (!first) return [];
  const inRange = points.filter(({x}) => x > 0 && x <= end);
  return [{...first, x: 0}, ...inRange, {...(inRange.at(-1) ?? first), x: Math.max(end, 0), date: today}];
}

/** Prefers the left one of two equally near points. */
export function findNearestPoint<Point extends {x: number}>(points: readonly Point[], x: number): Point | undefined {
  let nearest = points[0];
  for (const point of points) if (nearest && Math.abs(point.x - x) < Math.abs(nearest.x - x)) nearest = point;
  return nearest;
}

/** Points at the same x are merged, so a check-in without a point uses the next one. */
export const findPoint = (
  points: readonly GraphPoint[],
  {id, measuredAt}: Pick<MeasurementRecord, 'id' | 'measuredAt'>,
) =>
  points.find(({measurementId}) => measurementId === id) ??
  points.find(({date}) => date >= measuredAt) ??
  points.at(-1);

export function findNeighbour(
  points: readonly GraphPoint[],
  {id, measuredAt}: Pick<MeasurementRecord, 'id' | 'measuredAt'>,
  direction: 'before' | 'after',
) {
  const others = points.filter(({measurementId}) => measurementId !== id);
  return direction === 'before'
    ? others.findLast(({date}) => date < measuredAt)
    : others.find(({date}) => date > measuredAt);
}
