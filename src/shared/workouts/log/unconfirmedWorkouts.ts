import {isBefore, isSameSecond} from 'date-fns';
import {z} from 'zod';

import {ownRecord} from '@/core/storage/ownRecord';

const timesSchema = z.object({startAt: z.string(), endAt: z.string().nullable()});
type Times = z.infer<typeof timesSchema>;
/** Older versions didn't note the session. */
const trySchema = timesSchema.extend({workoutSessionId: z.string().optional()});
type Try = z.infer<typeof trySchema>;

/** For as long as the workouts themselves: whoever logs out between two tries would log theirs twice. */
const sentWorkouts = ownRecord('UNCONFIRMED_WORKOUTS', z.array(trySchema), [], {keptFor: 'ever'});

const isOf =
  (sessionId: string) =>
  ({workoutSessionId = sessionId}: Try) =>
    workoutSessionId === sessionId;

/**
 * Workouts that were sent and of which the server has said nothing yet, known by their session and times: a client trains one at
 * a time. The phone keeps them, as the client may go on training, or close the app, before they try again.
 */
export const unconfirmedWorkouts = {
  add: ({workoutSessionId, startAt, endAt}: Try) =>
    sentWorkouts().change(sent => [...sent, {workoutSessionId, startAt, endAt}]),
  /** Of another session that is under way, an earlier end may have been saved: its next one corrects the log. */
  clear: (workoutSessionId: string) => {
    const {read, write, remove} = sentWorkouts();
    const others = read().filter(workout => !isOf(workoutSessionId)(workout));
    if (others.length > 0) write(others);
    else remove();
  },
  /** Tells which logged workouts are earlier tries of one that began then. What was over before is another. */
  createFilter: (workoutSessionId: string, beganAt: string) => {
    const tries = sentWorkouts()
      .read()
      .filter(isOf(workoutSessionId))
      .filter(({endAt}) => endAt && !isBefore(endAt, beganAt));
    if (tries.length === 0) return null;
    return (logged: Times) =>
      tries.some(
        ({startAt: start, endAt: end}) =>
          logged.endAt && end && isSameSecond(logged.endAt, end) && isSameSecond(logged.startAt, start),
      );
  },
};
