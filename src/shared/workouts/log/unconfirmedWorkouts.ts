import {isBefore, isSameSecond} from 'date-fns';
import {z} from 'zod';

import {ownRecord} from '@/core/storage/ownRecord';

const timesSchema = z.object({startAt: z.string(), endAt: z.string().nullable()});
type Times = z.infer<typeof timesSchema>;

const sentTimes = ownRecord('UNCONFIRMED_WORKOUTS', z.array(timesSchema), [], {keptFor: {days: 30}});

/**
 * Workouts that were sent and of which the server has said nothing yet, known by their times: a client trains one at a time.
 * The phone keeps them, as the client may go on training, or close the app, before they try again.
 */
export const unconfirmedWorkouts = {
  add: ({startAt, endAt}: Times) => sentTimes().change(sent => [...sent, {startAt, endAt}]),
  clear: () => sentTimes().remove(),
  /** Tells which logged workouts are earlier tries of one that began then. What was over before is another. */
  createFilter: (beganAt: string) => {
    const tries = sentTimes()
      .read()
      .filter(({endAt}) => endAt && !isBefore(endAt, beganAt));
    if (tries.length === 0) return null;
    return (logged: Times) =>
      tries.some(
        ({startAt: start, endAt: end}) =>
          logged.endAt && end && isSameSecond(logged.endAt, end) && isSameSecond(logged.startAt, start),
      );
  },
};
