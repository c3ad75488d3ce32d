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
  /** The planner's task that it fulfils. */
  taskId: z.string().optional(),
  /** What the save screen was opened with, but the route: that one stands in the journal. */
  result: resultSchema.optional(),
  comment: z.string().optional(),
  rating: z.number().nullish(),
  /** The server may have it already, should its answer have been lost. */
  isSent: z.boolean().optional(),
});

type UnfinishedActivity = z.infer<typeof activitySchema>;

const oldActivity = storedRecord(OLD_GPS_ACTIVITY_KEY, z.looseObject({profileId: z.string()}).nullable(), null);

const activityRecord = userRecord('GPS_ACTIVITY', activitySchema.nullable(), null, {
  expiresAfter: 'ever',
  migrate: (_id, profileId) => {
    const activity = oldActivity.read();
    oldActivity.remove();
    return activity?.profileId === profileId ? activity : undefined;
  },
});

const read = () => activityRecord().read();
const write = (activity: UnfinishedActivity) => activityRecord().write(activity);

/** The client's route stands beside the rest, and goes with it. */
const openJournal = () => routeLog.turnTo(`${activityRecord().key}${SUBKEY_SEPARATOR}ROUTE`);

function clear() {
  activityRecord().remove();
  openJournal();
  routeLog.clear();
}

/** The activity that the client records or has yet to save. It is kept until that has happened, whatever becomes of the app. */
export const unfinishedActivity = {
  read,
  clear,
  openJournal,
  /** Starts recording, or goes on where the app was interrupted. */
  resumeOrStart: ({type, taskId}: Pick<UnfinishedActivity, 'type' | 'taskId'>) => {
    const activity = read();
    openJournal();
    if (activity?.type === type && !activity.result) return;
    write({type, taskId});
    routeLog.begin();
  },
  finish: (result: z.infer<typeof resultSchema>) => {
    const activity = read();
    if (activity) write({...activity, result});
  },
  /** One that is being saved while the client records the next has no place here any more: then nothing happens. */
  ofResult: (endedAt: number) => {
    const isKept = () => read()?.result?.endedAt === endedAt;
    return {
      read: () => (isKept() ? read() : null),
      /** The next activity is being recorded, or isn't saved yet. */
      hasNext: () => read() !== null && !isKept(),
      change: (changes: Partial<Pick<UnfinishedActivity, 'comment' | 'rating' | 'isSent'>>) => {
        if (isKept()) write({...read()!, ...changes});
      },
      clear: () => {
        if (isKept()) clear();
      },
    };
  },
};
