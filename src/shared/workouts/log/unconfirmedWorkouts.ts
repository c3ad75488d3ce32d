import {isBefore, isSameSecond} from 'date-fns';
import {z} from 'zod';

import {userRecord} from '@/core/storage/userRecord';

const timesSchema = z.object({startAt: z.string(), endAt: z.string().nullable()});
type Times = z.infer<typeof timesSchema>;
/** The session is missing in data from older app versions. */
const attemptSchema = timesSchema.extend({workoutSessionId: z.string().optional()});

/**
 * One record for new workouts, and one for each corrected workout. They never expire: a retry after a logout would
 * otherwise log the workout twice.
 */
const attemptRecords = userRecord('UNCONFIRMED_WORKOUTS', z.array(attemptSchema), [], {expiresAfter: 'ever'});

/**
 * Workouts that were sent, but not confirmed by the server. Stored on the phone, as the user may close the app before
 * they retry. Session and times identify them, because a client does one workout at a time.
 */
export function unconfirmedWorkouts(workoutSessionId: string, correctedId?: string) {
  const {read, write, change, remove} = attemptRecords(correctedId);
  const isOfSession = ({workoutSessionId: id = workoutSessionId}: z.infer<typeof attemptSchema>) =>
    id === workoutSessionId;
  return {
    add: ({startAt, endAt}: Times) => change(sent => [...sent, {workoutSessionId, startAt, endAt}]),
    /** Keeps attempts of other sessions: one may have reached the server, and the next save must update it. */
    clear: () => {
      const others = read().filter(workout => !isOfSession(workout));
      if (others.length > 0) write(others);
      else remove();
    },
    /**
     * Matches logged workouts that are earlier attempts at this one. An attempt that ended before `beganAt` is another
     * workout.
     */
    createFilter: (beganAt: string | number) => {
      const attempts = read().filter(one => isOfSession(one) && one.endAt && !isBefore(one.endAt, beganAt));
      if (attempts.length === 0) return null;
      return ({startAt, endAt}: Times) =>
        attempts.some(one => endAt && isSameSecond(endAt, one.endAt!) && isSameSecond(startAt, one.startAt));
    },
  };
}
