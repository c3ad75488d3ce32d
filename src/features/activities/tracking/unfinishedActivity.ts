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
  /** Empty if an older version of the app recorded the activity. */
  id: z.string().default(''),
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

const activitiesRecord = userRecord(
  'GPS_ACTIVITY',
  // Older versions stored only the latest activity, without a list.
  z.union([z.array(activitySchema), activitySchema.transform(activity => [activity])]),
  [],
  {
    expiresAfter: 'ever',
    migrate: (_id, profileId) => {
      const activity = legacyActivity.read();
      legacyActivity.remove();
      return activity?.profileId === profileId ? activity : undefined;
    },
  },
);

const readAll = () => activitiesRecord().read();
const readRecording = () => readAll().find(({result}) => !result);
const change = ({id}: UnfinishedActivity, changes: Partial<UnfinishedActivity>) =>
  activitiesRecord().change(all => all.map(activity => (activity.id === id ? {...activity, ...changes} : activity)));

/** Routes are stored next to the activities. */
const getRouteKey = (id = '') => `${activitiesRecord().key}${SUBKEY_SEPARATOR}ROUTE${id}`;
/** Selects the client's own route log. */
const selectRouteLog = () => routeLog.switchTo(getRouteKey(readRecording()?.id));

function remove(activity: UnfinishedActivity | undefined) {
  if (!activity) return;
  activitiesRecord().change(all => all.filter(({id}) => id !== activity.id));
  routeLog.clear(getRouteKey(activity.id));
}

/** The activity that is being recorded, and finished ones that haven't been saved yet. Survives restarts of the app. */
export const unfinishedActivity = {
  /** Oldest first. */
  readAll,
  /** The latest one. */
  read: () => readAll().at(-1) ?? null,
  readRoute: ({id}: UnfinishedActivity) => routeLog.readPositions(getRouteKey(id)),
  selectRouteLog,
  /** Starts a new recording, or resumes the one that a restart interrupted. */
  resumeOrStart: ({type, taskId}: Pick<UnfinishedActivity, 'type' | 'taskId'>) => {
    const recording = readRecording();
    if (recording?.type === type) return selectRouteLog();
    remove(recording);
    activitiesRecord().change(all => [...all, {id: Math.random().toString(36).slice(2), type, taskId}]);
    selectRouteLog();
    routeLog.begin();
  },
  discardRecording: () => remove(readRecording()),
  finish: (result: z.infer<typeof resultSchema>) => {
    const recording = readRecording();
    if (recording) change(recording, {result});
  },
  /** Access to a finished activity until it's saved. */
  forResult: (endedAt: number) => {
    const read = () => readAll().find(({result}) => result?.endedAt === endedAt);
    return {
      read,
      change: (changes: Partial<Pick<UnfinishedActivity, 'comment' | 'rating' | 'isSent'>>) => {
        const activity = read();
        if (activity) change(activity, changes);
      },
      clear: () => remove(read()),
    };
  },
};
