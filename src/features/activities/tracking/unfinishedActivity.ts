import {z} from 'zod';

import {TrackingActivityType} from '@/api/schemaTypes.generated';
import {timestamp} from '@/core/storage/schemas';
import {storedRecord} from '@/core/storage/storedRecord';
import {SUBKEY_SEPARATOR, userRecord} from '@/core/storage/userRecord';
import {OLD_GPS_ACTIVITY_KEY} from '@/core/storageKeys';
import {routeLog} from '@/platform/routeLog';
import type {AppRoutes} from '@/shared/navigation';
import {isGPSTrackingActivity} from '@/shared/tracking/trackableActivities';

type SaveScreenParams = AppRoutes['GPSCreateActivityTrackerScreen'];

const amount = z.number().nonnegative().catch(0);

const resultSchema = z.object({
  avgPace: amount,
  distanceInMeters: amount,
  durationInSeconds: amount,
  energyInCalories: amount,
  endedAt: timestamp.catch(() => Date.now()),
}) satisfies z.ZodType<Partial<SaveScreenParams>>;

const activitySchema = z.object({
  type: z.enum(TrackingActivityType).refine(isGPSTrackingActivity),
  /** The planner task to complete. */
  taskId: z.string().optional(),
  result: resultSchema.optional(),
  comment: z.string().optional(),
  rating: z.number().nullish(),
  /** The request may have reached the server, even if the response was lost. */
  isSent: z.boolean().optional(),
});

type UnfinishedActivity = z.infer<typeof activitySchema>;

const legacyActivity = storedRecord(OLD_GPS_ACTIVITY_KEY, z.looseObject({profileId: z.string()}).nullable(), null);

const activityRecord = userRecord('GPS_ACTIVITY', activitySchema.nullable(), null, {
  expiresAfter: 'ever',
  migrate: (_id, profileId) => {
    const activity = legacyActivity.read();
    legacyActivity.remove();
    return activity?.profileId === profileId ? activity : undefined;
  },
});

const read = () => activityRecord().read();
const write = (activity: UnfinishedActivity) => activityRecord().write(activity);

/** Selects the client's own route log, which is stored next to the activity. */
const selectRouteLog = () => routeLog.switchTo(`${activityRecord().key}${SUBKEY_SEPARATOR}ROUTE`);

function clear() {
  activityRecord().remove();
  selectRouteLog();
  routeLog.clear();
}

/** The activity that is being recorded or hasn't been saved yet. Survives restarts of the app. */
export const unfinishedActivity = {
  read,
  clear,
  selectRouteLog,
  /** Starts a new recording, or resumes the one that a restart interrupted. */
  resumeOrStart: ({type, taskId}: Pick<UnfinishedActivity, 'type' | 'taskId'>) => {
    const activity = read();
    selectRouteLog();
    if (activity?.type === type && !activity.result) return;
    write({type, taskId});
    routeLog.begin();
  },
  finish: (result: z.infer<typeof resultSchema>) => {
    const activity = read();
    if (activity) write({...activity, result});
  },
  /**
   * Access to a finished activity while it's being saved. Does nothing if the client has started another recording in
   * the meantime.
   */
  forResult: (endedAt: number) => {
    const isCurrent = () => read()?.result?.endedAt === endedAt;
    return {
      read: () => (isCurrent() ? read() : null),
      /** True if another activity is being recorded or waiting to be saved. */
      hasNext: () => read() !== null && !isCurrent(),
      change: (changes: Partial<Pick<UnfinishedActivity, 'comment' | 'rating' | 'isSent'>>) => {
        if (isCurrent()) write({...read()!, ...changes});
      },
      clear: () => {
        if (isCurrent()) clear();
      },
    };
  },
};
