import {differenceInCalendarDays, differenceInDays, endOfDay} from 'date-fns';

import {writeNumber} from '@/i18n';

import type {MeasurementRecord} from '../progressRecord';

interface StepEntry {
  count: number;
  trackedAt: Date;
}

export const writeSteps = (count: number) => writeNumber(count, {isGrouped: false});

/** Of the steps after `from` and until `to`. */
function getDailyAvgSteps(steps: readonly StepEntry[], from: Date, to: Date) {
  const count = steps
    .filter(({trackedAt}) => trackedAt > from && trackedAt <= to)
    .reduce((total, entry) => total + entry.count, 0);
  if (differenceInDays(to, from) === 0) return Math.trunc(count);
  return Math.round(count / differenceInCalendarDays(to, from));
}

/** For each check-in the time since the one before, and the steps of an average day in it. Nothing lies before the first. */
export const getTrackingStepsInMeasurementPeriod = (
  measurementHistory: readonly Pick<MeasurementRecord, 'id' | 'measuredAt'>[],
  steps: readonly StepEntry[],
) =>
  measurementHistory.map((record, index) => {
    const to = endOfDay(record.measuredAt);
    const from = measurementHistory[index - 1]?.measuredAt ?? to;
    return {...record, from, to, avgDailySteps: index === 0 ? 0 : getDailyAvgSteps(steps, from, to)};
  });

export function getDifferenceFromLastMeasurement(current: number, previous: number) {
  const difference = current - previous;
  const sign = difference === 0 ? '±' : difference > 0 ? '+' : '-';
  return `${sign} ${writeSteps(Math.abs(difference))}`;
}
