import {isBefore, isSameSecond} from 'date-fns';

import {keyValueStore} from '@/platform/keyValueStore';

import {parseStored} from '../parseStored';

interface Times {
  startAt: string;
  endAt: string | null;
}

const KEY = 'unconfirmedWorkouts';

const getAll = () => parseStored<Times[]>(keyValueStore.get(KEY)) ?? [];

/**
 * Workouts that were sent and of which the server has said nothing yet, known by their times: a client trains one at a time.
 * The phone keeps them, as the client may go on training, or close the app, before they try again.
 */
export const unconfirmedWorkouts = {
  add: ({startAt, endAt}: Times) => keyValueStore.set(KEY, JSON.stringify([...getAll(), {startAt, endAt}])),
  clear: () => keyValueStore.remove(KEY),
  /** Tells which logged workouts are earlier tries of one that began then. What was over before is another. */
  createFilter: (beganAt: string) => {
    const tries = getAll().filter(({endAt}) => endAt && !isBefore(endAt, beganAt));
    if (tries.length === 0) return null;
    return (logged: Times) =>
      tries.some(
        ({startAt: start, endAt: end}) =>
          logged.endAt && end && isSameSecond(logged.endAt, end) && isSameSecond(logged.startAt, start),
      );
  },
};
