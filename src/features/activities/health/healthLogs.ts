import {differenceInSeconds, parseISO} from 'date-fns';

import type {
  TrackingActivityLogSyncLogInput,
  TrackingActivitySource,
  TrackingStepLogSyncLogInput,
} from '@/api/schemaTypes.generated';
import type {ActivitySample, DailySteps} from '@/platform/health.types';

import {getSupportedActivityType} from './activityTypes';

/** Shorter activities are mostly false detections by the phone. */
const MIN_DURATION_IN_SECONDS = 300;

/** Must be stable, because the server uses it to skip duplicates. */
const getExternalId = ({id, activityName, start, end}: ActivitySample) =>
  id ?? `${activityName}-${start.getTime()}-${end.getTime()}`;

/** Newest first. */
export const toActivityLogs = (
  samples: ActivitySample[],
  source: TrackingActivitySource,
): TrackingActivityLogSyncLogInput[] =>
  [...samples]
    .sort((a, b) => b.start.getTime() - a.start.getTime())
    .flatMap(sample => {
      const {activityName, start, end, distanceInMeters = 0, energyInCalories = 0} = sample;
      const type = getSupportedActivityType(activityName);
      const durationInSeconds = differenceInSeconds(end, start);
      if (!type || durationInSeconds <= MIN_DURATION_IN_SECONDS) return [];
      return {
        type,
        source,
        externalId: getExternalId(sample),
        trackedAt: start.toISOString(),
        durationInSeconds,
        distanceInMeters: Math.round(distanceInMeters),
        ...(energyInCalories > 0 && {energyInCalories: Math.round(energyInCalories)}),
      };
    });

/** A day starts at midnight in the phone's time zone. */
export const toDailyStepLogs = (days: DailySteps[]): TrackingStepLogSyncLogInput[] =>
  days.map(({day, count}) => ({trackedAt: parseISO(day).toISOString(), count: Math.round(count)}));
