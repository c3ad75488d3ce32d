/*
 * Reads activities and steps from the phone and converts them into logs for the server. Both
 * platforms use the same `health` calls and differ in the source and the tags of their error
 * reports. `phoneReaders` picks the set for the current platform when the module loads.
 */
import {TrackingActivitySource} from '@/api/schemaTypes.generated';
import {crashReports} from '@/platform/crashReports';
import {health} from '@/platform/health';
import {IS_IOS} from '@/platform/target';

import {toActivityLogs, toDailyStepLogs} from './healthLogs';

/** Returns null if reading fails. The next sync then includes this part again. */
async function readOrReport<Logs>(module: string, read: () => Promise<Logs>) {
  try {
    // The `await` is needed: a promise returned directly would reject outside this try block.
    // Conversion happens inside `read`, so its errors are caught as well.
    return await read();
  } catch (error) {
    crashReports.captureException(error, {tags: {module}});
    // Differs from an empty list, which means that reading succeeded and found nothing.
    return null;
  }
}

export const getGoogleFitActivities = (startDay: Date) =>
  readOrReport('getActivitySamples', async () =>
    toActivityLogs(await health.getActivities(startDay), TrackingActivitySource.GoogleFit),
  );

export const getGoogleFitSteps = (startDay: Date) =>
  readOrReport('getDailyStepCountSamples', async () => toDailyStepLogs(await health.getDailySteps(startDay)));

export const getAppleHealthKitActivities = (startDate: Date) =>
  readOrReport('getAHKActivities', async () =>
    toActivityLogs(await health.getActivities(startDate), TrackingActivitySource.AppleHealth),
  );

export const getAppleHealthKitSteps = (startDate: Date) =>
  readOrReport('getAHKActivities', async () => toDailyStepLogs(await health.getDailySteps(startDate)));

/**
 * Keeps the source next to its readers, so the source of a request matches that of its activity
 * logs.
 */
export const phoneReaders = IS_IOS
  ? {
      source: TrackingActivitySource.AppleHealth,
      getActivities: getAppleHealthKitActivities,
      getSteps: getAppleHealthKitSteps,
    }
  : {source: TrackingActivitySource.GoogleFit, getActivities: getGoogleFitActivities, getSteps: getGoogleFitSteps};
