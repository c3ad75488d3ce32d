/*
 * Checks that a finished activity keeps its result and route while the next one is recorded,
 * whichever format it was stored in. Each case selects its own client, stores a finished run in
 * one of three formats and then starts another run. Both must be readable with separate routes,
 * and clearing the first must leave the second untouched.
 */
import {setRecordOwner} from '@/core/storage/userRecord';
import {keyValueStore} from '@/platform/keyValueStore';
import {routeLog} from '@/platform/routeLog';

import {unfinishedActivity} from './unfinishedActivity';

const START = new Date('2026-05-04T10:00:00Z').getTime();
const endedAt = START + 60_000;
const result = {avgPace: 3, distanceInMeters: 180, durationInSeconds: 60, energyInCalories: 15, endedAt};
const position = {latitude: 60, longitude: 25, speed: 3, timestamp: START + 5000};

/**
 * Leaves a route with one closed segment in the selected log. The position's timestamp lies
 * between the start and the pause.
 */
function recordRoute() {
  jest.setSystemTime(START);
  routeLog.begin();
  jest.setSystemTime(endedAt);
  routeLog.add([position]);
  routeLog.pause();
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

// Each case has its own client, because older data is only converted once.
it.each([
  {
    version: 'this version',
    profileId: 'current',
    store: () => {
      unfinishedActivity.resumeOrStart({type: 'running'});
      recordRoute();
      unfinishedActivity.finish(result);
    },
  },
  {
    version: 'a version that stored only the latest activity',
    profileId: 'single',
    store: () => {
      // An activity in this format is a single object without an id. Reading it yields a list of
      // one with an empty id, so its route key ends in `ROUTE` with nothing after it, like the key
      // below.
      const key = 'OWN:account:single:GPS_ACTIVITY:';
      keyValueStore.set(key, JSON.stringify({keptUntil: 'ever', value: {type: 'running', result}}));
      routeLog.switchTo(`${key}>ROUTE`);
      recordRoute();
    },
  },
  {
    version: 'a version that had one key for all users',
    profileId: 'shared',
    store: () => {
      keyValueStore.remove(...keyValueStore.keys());
      // The activity is only taken over by the client whose `profileId` it contains.
      keyValueStore.set('UNFINISHED_GPS_ACTIVITY', JSON.stringify({profileId: 'shared', type: 'running', result}));
      recordRoute();
    },
  },
])('keeps a finished run of $version with its route while the next one is recorded', ({profileId, store}) => {
  setRecordOwner({accountId: 'account', profileId});
  store();
  unfinishedActivity.selectRouteLog();
  jest.setSystemTime(endedAt + 60_000);
  unfinishedActivity.resumeOrStart({type: 'running'});

  const [run, next] = unfinishedActivity.readAll();
  expect(run).toMatchObject({type: 'running', result});
  expect(unfinishedActivity.readRoute(run!)).toEqual([[position]]);
  expect(next).toMatchObject({type: 'running'});
  // A new recording has one open segment without positions.
  expect(unfinishedActivity.readRoute(next!)).toEqual([[]]);

  unfinishedActivity.forResult(endedAt).clear();
  expect(unfinishedActivity.readAll()).toEqual([next]);
  expect(unfinishedActivity.readRoute(run!)).toEqual([]);
  // The next run is still being recorded, so clearing the finished one mustn't close its log.
  expect(routeLog.isOpen()).toBe(true);
});
