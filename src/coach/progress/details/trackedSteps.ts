import {differenceInCalendarDays, milliseconds} from 'date-fns';

import {TrackingActivitySource} from '@/api/schemaTypes.generated';
import {formatLocaleNumber} from '@/i18n';

import type {MeasurementRecord} from '../progressRecord';

interface StepEntry {
  count: number;
  source?: TrackingActivitySource | null;
  trackedAt: Date;
}

export const formatSteps = (count: number) => formatLocaleNumber(count, {isGrouped: false});

const DAY_MS = milliseconds({days: 1});

/** Counts how often the clock has shown the time of day of `time` between `from` (exclusive) and `to` (inclusive). */
const countTimes = (from: Date, to: Date, time: Date) =>
  Math.floor((Number(to) - Number(time)) / DAY_MS) - Math.floor((Number(from) - Number(time)) / DAY_MS);

const PHONE_SOURCES: StepEntry['source'][] = [TrackingActivitySource.AppleHealth, TrackingActivitySource.GoogleFit];

function getDailyAvgSteps(steps: readonly StepEntry[], from: Date, to: Date) {
  const between = steps.filter(({trackedAt}) => trackedAt > from && trackedAt <= to);
  // The phone records a day's steps at midnight in the client's time zone. Counting days in the coach's time zone could
  // give six or eight days for a week. Steps logged by hand have any time of day.
  const midnight = between.find(({source}) => PHONE_SOURCES.includes(source))?.trackedAt;
  const days = midnight ? countTimes(from, to, midnight) : Math.max(1, differenceInCalendarDays(to, from));
  return Math.round(between.reduce((total, {count}) => total + count, 0) / days);
}

/** The average daily steps since the previous check-in. Zero for the first one. */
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
