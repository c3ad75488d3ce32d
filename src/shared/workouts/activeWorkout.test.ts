import {createStore} from 'jotai';

import {keyValueStore} from '@/platform/keyValueStore';

import {
  clearWorkoutData,
  getActiveWorkoutId,
  getActiveWorkoutPlanVersionId,
  getCompletedSetsState,
  getLocalStorageWorkoutPerformanceState,
  getWorkoutStartAt,
  setActiveWorkout,
  setActivityCompletionState,
} from './activeWorkout';
import {workoutPerformanceAtom, workoutSessionDetailsAtom} from './workoutState';

const slot = {setIndex: 0, exerciseIndex: 0, finished: true};
const performance = {exerciseId: 'squat', exerciseIndex: 0, roundIndex: 0, weight: 60};

beforeEach(async () => {
  keyValueStore.remove(...keyValueStore.keys());
  jest.useFakeTimers({now: new Date('2026-03-02T17:00:00.000Z')});
  await setActiveWorkout('legs', 'version');
  await getWorkoutStartAt();
  for (const set of [0, 1, 3, 10]) setActivityCompletionState('legs', set, [slot]);
  setActivityCompletionState('legs-2', 0, [slot]);
  createStore().set(workoutPerformanceAtom, {0: [performance]});
});
afterEach(() => jest.useRealTimers());

it('keeps an unfinished workout for the next start of the app', async () => {
  jest.setSystemTime(new Date('2026-03-02T18:00:00.000Z'));
  await setActiveWorkout('legs', 'version');
  expect([getActiveWorkoutId(), getActiveWorkoutPlanVersionId()]).toEqual(['legs', 'version']);
  expect(await getWorkoutStartAt()).toEqual(new Date('2026-03-02T17:00:00.000Z'));
  expect(await getCompletedSetsState('legs', 3)).toEqual([slot]);
  expect(await getCompletedSetsState('legs', 2)).toBeNull();
  expect(await getLocalStorageWorkoutPerformanceState()).toEqual({0: [performance]});
});

it('takes a set that can’t be read for one that was not begun', async () => {
  keyValueStore.set('legs-0', '[{"setIndex":');
  expect(await getCompletedSetsState('legs', 0)).toBeNull();
});

it('forgets all of a workout, also the sets after one that was left out', () => {
  clearWorkoutData('legs');
  expect(keyValueStore.keys()).toEqual(['legs-2-0']);
});

it('spares the workout under way when another session is cleared', async () => {
  clearWorkoutData('legs-2');
  expect(await getCompletedSetsState('legs-2', 0)).toBeNull();
  expect(getActiveWorkoutId()).toBe('legs');
  expect(await getCompletedSetsState('legs', 0)).toEqual([slot]);
});

it('gives up the unfinished workout when another one starts', async () => {
  await setActiveWorkout('arms', 'version');
  expect(getActiveWorkoutId()).toBe('arms');
  expect(await getLocalStorageWorkoutPerformanceState()).toBeNull();
  expect(await getCompletedSetsState('legs', 0)).toBeNull();
});

it('stores every change of the performance, but not those to a logged workout', async () => {
  const store = createStore();
  store.set(workoutPerformanceAtom, {0: [performance]});
  store.set(workoutPerformanceAtom, done => ({...done, 1: []}));
  expect(store.get(workoutPerformanceAtom)).toEqual({0: [performance], 1: []});
  expect(await getLocalStorageWorkoutPerformanceState()).toEqual({0: [performance], 1: []});

  store.set(workoutSessionDetailsAtom, details => ({...details, isEdit: true}));
  store.set(workoutPerformanceAtom, {});
  expect(store.get(workoutPerformanceAtom)).toEqual({});
  expect(await getLocalStorageWorkoutPerformanceState()).toEqual({0: [performance], 1: []});
});
