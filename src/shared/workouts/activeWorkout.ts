import {keyValueStore} from '@/platform/keyValueStore';

import {parseStored} from './parseStored';
import type {RoundPerformance, RoundState} from './roundsState';

// The classic player's unfinished workout. Phones hold these keys and records: their names and shapes stay.
const SESSION_KEY = 'ACTIVE_CLIENT_WORKOUT';
const PLAN_VERSION_KEY = 'ACTIVE_CLIENT_WORKOUT_PLAN_VERSION';
const START_KEY = 'ACTIVE_WORKOUT_START_AT';
const PERFORMANCE_KEY = 'WORKOUT_PERFORMANCE_STATE';
/** Written by older versions only. */
const ACTIVITIES_KEY = 'COMPLETED_WORKOUT_ACTIVITIES_STATE';

/** What was done, by the set's position in the session. */
export type WorkoutPerformance = Partial<Record<string, RoundPerformance[]>>;

const readRecord = <Value>(key: string) => parseStored<Value>(keyValueStore.get(key));

export const getActiveWorkoutId = () => keyValueStore.get(SESSION_KEY);
export const getActiveWorkoutPlanVersionId = () => keyValueStore.get(PLAN_VERSION_KEY);

/** Only one workout can be unfinished: another one is given up. */
export async function setActiveWorkout(workoutSessionId: string, workoutPlanVersionId: string) {
  const activeId = getActiveWorkoutId();
  if (activeId && activeId !== workoutSessionId) clearWorkoutData(activeId);
  keyValueStore.set(SESSION_KEY, workoutSessionId);
  keyValueStore.set(PLAN_VERSION_KEY, workoutPlanVersionId);
}

/** The first call starts the clock. */
export async function getWorkoutStartAt() {
  const startAt = new Date(keyValueStore.get(START_KEY) ?? Date.now());
  keyValueStore.set(START_KEY, startAt.toISOString());
  return startAt;
}

export const getLocalStorageWorkoutPerformanceState = async () => readRecord<WorkoutPerformance>(PERFORMANCE_KEY);

export const setLocalStorageWorkoutPerformanceState = (performance: WorkoutPerformance) =>
  keyValueStore.set(PERFORMANCE_KEY, JSON.stringify(performance));

const getSetKey = (workoutSessionId: string, setIndex: number | string) => `${workoutSessionId}-${setIndex}`;

export const setActivityCompletionState = (
  workoutSessionId: string,
  setIndex: number,
  roundsState: readonly RoundState[],
) => keyValueStore.set(getSetKey(workoutSessionId, setIndex), JSON.stringify(roundsState));

export const getCompletedSetsState = async (workoutSessionId: string, setIndex: number) =>
  readRecord<RoundState[]>(getSetKey(workoutSessionId, setIndex));

/** Forgets a session's progress. Another session that is under way keeps its own. */
export function clearWorkoutData(workoutSessionId: string) {
  const activeId = getActiveWorkoutId();
  if (!activeId || activeId === workoutSessionId) {
    keyValueStore.remove(SESSION_KEY, PLAN_VERSION_KEY, START_KEY, PERFORMANCE_KEY, ACTIVITIES_KEY);
  }
  const prefix = getSetKey(workoutSessionId, '');
  const setKeys = keyValueStore.keys().filter(key => key.startsWith(prefix) && /^\d+$/.test(key.slice(prefix.length)));
  keyValueStore.remove(...setKeys);
}
