/*
 * Runs the stored unfinished workout through its exported functions, against an emptied key-value
 * store and a fake clock. Each test starts from the same workout, 'legs', begun at 17:00 UTC with
 * four completed sets, and then changes the time, the record owner or the session id. The
 * functions look up the current time and owner themselves, so a test has to set these before the
 * calls that depend on them.
 */
import {differenceInMinutes} from 'date-fns';

import {setRecordOwner} from '@/core/storage/userRecord';
import {keyValueStore} from '@/platform/keyValueStore';

import {
  clearWorkoutData,
  getActiveWorkoutId,
  getActiveWorkoutPlanVersionId,
  getCompletedSetsState,
  getWorkoutEndAt,
  getWorkoutStartAt,
  getWorkoutWithProgress,
  markWorkoutAsSaved,
  setActiveWorkout,
  setActivityCompletionState,
  storeWorkoutRatings,
} from './activeWorkout';

const slot = {setIndex: 0, exerciseIndex: 0, finished: true};

// The owner and the clock are set before the first write, as the workout is stored for the current
// owner. Calling getWorkoutStartAt here fixes the start at 17:00; later calls return the stored
// value. Set 2 stays absent.
beforeEach(async () => {
  keyValueStore.remove(...keyValueStore.keys());
  setRecordOwner({accountId: 'client', profileId: 'client'});
  jest.useFakeTimers({now: new Date('2026-03-02T17:00:00.000Z')});
  await setActiveWorkout('legs', 'version');
  await getWorkoutStartAt();
  for (const set of [0, 1, 3, 10]) setActivityCompletionState('legs', set, [slot]);
});
afterEach(() => jest.useRealTimers());

it('restores an unfinished workout after a restart', async () => {
  jest.setSystemTime(new Date('2026-03-02T18:00:00.000Z'));
  // Opening the same session again keeps its stored sets and start, although an hour has passed.
  await setActiveWorkout('legs', 'version');
  expect([getActiveWorkoutId(), getActiveWorkoutPlanVersionId()]).toEqual(['legs', 'version']);
  expect(await getWorkoutStartAt()).toEqual(new Date('2026-03-02T17:00:00.000Z'));
  expect(await getCompletedSetsState('legs', 3)).toEqual([slot]);
  expect(await getCompletedSetsState('legs', 2)).toBeNull();
});

it.each([
  ['now if the client is still training', '2026-03-02T17:30:00.000Z', 30],
  ['at the last completed set after a long pause', '2026-03-02T21:00:00.000Z', 20],
  ['at the last completed set if the device clock was set back', '2026-03-01T17:30:00.000Z', 20],
])('ends the workout %s', async (_name, now, minutes) => {
  // Makes 17:20 the last activity. At 17:30, 10 idle minutes are no pause, so 30 minutes count. At
  // 21:00, the 220 idle minutes exceed the limit of two hours and are subtracted, which leads back
  // to 17:20. With the clock set back, the idle time is negative, so subtracting it moves the end
  // forward to 17:20.
  jest.setSystemTime(new Date('2026-03-02T17:20:00.000Z'));
  setActivityCompletionState('legs', 3, [slot]);
  jest.setSystemTime(new Date(now));
  expect(differenceInMinutes(getWorkoutEndAt(), await getWorkoutStartAt())).toBe(minutes);
});

it('keeps the unfinished workouts of two clients on the same phone separate', async () => {
  const [first, second] = ['first', 'second'].map(id => ({accountId: id, profileId: id}));
  setRecordOwner(first!);
  await setActiveWorkout('arms', 'version');
  setActivityCompletionState('arms', 0, [slot]);
  setRecordOwner(second!);
  expect(getActiveWorkoutId()).toBeNull();
  await setActiveWorkout('back', 'version');
  // Must remove the second client's workout only.
  clearWorkoutData('back');
  setRecordOwner(first!);
  expect([getActiveWorkoutId(), await getCompletedSetsState('arms', 0)]).toEqual(['arms', [slot]]);
});

it('migrates a workout from an older app version, except for a corrupt set', async () => {
  const old = {
    ACTIVE_CLIENT_WORKOUT: 'old',
    ACTIVE_CLIENT_WORKOUT_PLAN_VERSION: 'version',
    ACTIVE_WORKOUT_START_AT: '2026-03-01T17:00:00.000Z',
    WORKOUT_PERFORMANCE_STATE: '{}',
    'old-0': '[{"setIndex":',
    'old-3': JSON.stringify([slot]),
  };
  for (const [key, text] of Object.entries(old)) keyValueStore.set(key, text);
  // This owner has no workout yet, so the next read has to take it from the old keys.
  setRecordOwner({accountId: 'old', profileId: 'old'});
  expect([getActiveWorkoutId(), getActiveWorkoutPlanVersionId()]).toEqual(['old', 'version']);
  expect(await getWorkoutStartAt()).toEqual(new Date('2026-03-01T17:00:00.000Z'));
  expect([await getCompletedSetsState('old', 0), await getCompletedSetsState('old', 3)]).toEqual([null, [slot]]);
  expect(keyValueStore.keys().filter(key => key in old)).toEqual([]);
});

it('ignores a completed set if the workout has ended', async () => {
  clearWorkoutData('legs');
  // No stored workout has this id any more, so the call returns before it writes anything.
  setActivityCompletionState('legs', 0, [slot]);
  expect([getActiveWorkoutId(), await getCompletedSetsState('legs', 0)]).toEqual([null, null]);
});

it('keeps the active workout when another session is cleared', async () => {
  clearWorkoutData('legs-2');
  expect(getActiveWorkoutId()).toBe('legs');
  expect(await getCompletedSetsState('legs', 0)).toEqual([slot]);
});

it('counts a saved workout as unfinished only while its completed sets differ from the saved ones', () => {
  markWorkoutAsSaved('legs');
  expect(getActiveWorkoutId()).toBeNull();
  setActivityCompletionState('legs', 2, [slot]);
  expect(getActiveWorkoutId()).toBe('legs');
  // Only finished rounds are part of the compared progress, so an unfinished set 2 equals a
  // missing one.
  setActivityCompletionState('legs', 2, [{...slot, finished: false}]);
  expect(getActiveWorkoutId()).toBeNull();
});

it('counts a workout without completed sets as unfinished only if it was rated', async () => {
  await setActiveWorkout('arms', 'version');
  expect(getWorkoutWithProgress()).toBeNull();
  storeWorkoutRatings({exhaustionScore: 4});
  expect(getWorkoutWithProgress()).toMatchObject({workoutSessionId: 'arms'});
});

it('discards the unfinished workout when another one starts', async () => {
  await setActiveWorkout('arms', 'version');
  expect(getActiveWorkoutId()).toBe('arms');
  expect(await getCompletedSetsState('legs', 0)).toBeNull();
});
