import {milliseconds} from 'date-fns';

import {formatLocaleNumber} from '@/i18n';

import type {MeasurementRecord} from '../progressRecord';

interface StepEntry {
  count: number;
  trackedAt: Date;
}

export const formatSteps = (count: number) => formatLocaleNumber(count, {isGrouped: false});

const DAY_MS = milliseconds({days: 1});

/** How often it has been this time of the day after `from` and until `to`. */
const countDays = (from: Date, to: Date, time: Date) =>
  Math.floor((Number(to) - Number(time)) / DAY_MS) - Math.floor((Number(from) - Number(time)) / DAY_MS);

/**
 * Of the steps after `from` and until `to`. A phone notes a day's steps where the client's day begins: counted in the coach's
 * own days, seven of them might be six or eight.
 */
function getDailyAvgSteps(steps: readonly StepEntry[], from: Date, to: Date) {
  const between = steps.filter(({trackedAt}) => trackedAt > from && trackedAt <= to);
  const [first] = between;
  if (!first) return 0;
  return Math.round(between.reduce((total, {count}) => total + count, 0) / countDays(from, to, first.trackedAt));
}

/** For each check-in the time since the one before, and the steps of an average day in it. Nothing lies before the first. */
export const getTrackingStepsInMeasurementPeriod = (
  measurementHistory: readonly Pick<MeasurementRecord, 'id' | 'measuredAt'>[],
  steps: readonly StepEntry[],
) =>
  measurementHistory.map(({id, measuredAt}, index) => {
    const previous = measurementHistory[index - 1];
    return {id, avgDailySteps: previous ? getDailyAvgSteps(steps, previous.measuredAt, measuredAt) : 0};
  });

export function getDifferenceFromLastMeasurement(current: number, previous: number) {
  const difference = current - previous;
  const sign = difference === 0 ? '±' : difference > 0 ? '+' : '-';
  return `${sign} ${formatSteps(Math.abs(difference))}`;
}
