import {isBefore, isSameSecond} from 'date-fns';
import {z} from 'zod';

import {userRecord} from '@/core/storage/userRecord';

const timesSchema = z.object({startAt: z.string(), endAt: z.string().nullable()});
type Times = z.infer<typeof timesSchema>;
/** Older versions didn't note the session. */
const trySchema = timesSchema.extend({workoutSessionId: z.string().optional()});

/**
 * New workouts in one record, and the corrections of each logged one in its own. For as long as the workouts themselves: whoever
 * logs out between two tries would log theirs twice.
 */
const sentWorkouts = userRecord('UNCONFIRMED_WORKOUTS', z.array(trySchema), [], {expiresAfter: 'ever'});

/**
 * Workouts that were sent and of which the server has said nothing yet, known by their session and times: a client trains one at
 * a time. The phone keeps them, as the client may go on training, or close the app, before they try again.
 */
export function unconfirmedWorkouts(workoutSessionId: string, correctedId?: string) {
  const {read, write, change, remove} = sentWorkouts(correctedId);
  const isOfSession = ({workoutSessionId: id = workoutSessionId}: z.infer<typeof trySchema>) => id === workoutSessionId;
  return {
    add: ({startAt, endAt}: Times) => change(sent => [...sent, {workoutSessionId, startAt, endAt}]),
    /** Of another session that is under way, an earlier end may have been saved: its next one corrects the log. */
    clear: () => {
      const others = read().filter(workout => !isOfSession(workout));
      if (others.length > 0) write(others);
      else remove();
    },
    /** Tells which logged workouts are earlier tries of one that began then. What was over before is another. */
    createFilter: (beganAt: string | number) => {
      const tries = read().filter(one => isOfSession(one) && one.endAt && !isBefore(one.endAt, beganAt));
      if (tries.length === 0) return null;
      return ({startAt, endAt}: Times) =>
        tries.some(one => endAt && isSameSecond(endAt, one.endAt!) && isSameSecond(startAt, one.startAt));
    },
  };
}
