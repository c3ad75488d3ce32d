import {atom} from 'jotai';

import type {WorkoutPlanSessionQuery} from '@/api/operations/workouts/ClassicPlayer.generated';

import {setLocalStorageWorkoutPerformanceState, type WorkoutPerformance} from './activeWorkout';

type WorkoutPlanSession = NonNullable<WorkoutPlanSessionQuery['workoutPlanSession']>;

interface WorkoutSessionDetails {
  workoutPlanVersionId: string;
  workoutSessionId: string;
  /** In the client's units. */
  workoutSessionSets: NonNullable<WorkoutPlanSession['workoutSessionSets']>;
  startDate: Date;
  /** A logged workout is being corrected. */
  isEdit: boolean;
}

/** The workout that the classic player runs. */
export const workoutSessionDetailsAtom = atom<WorkoutSessionDetails>({
  workoutPlanVersionId: '',
  workoutSessionId: '',
  workoutSessionSets: [],
  startDate: new Date(),
  isEdit: false,
});

const performanceAtom = atom<WorkoutPerformance>({});

/**
 * What the client has done in it. Every change is stored for the next start of the app, save those to a logged workout:
 * they would replace what the phone holds of an unfinished one.
 */
export const workoutPerformanceAtom = atom(
  get => get(performanceAtom),
  (get, set, change: WorkoutPerformance | ((performance: WorkoutPerformance) => WorkoutPerformance)) => {
    const performance = typeof change === 'function' ? change(get(performanceAtom)) : change;
    set(performanceAtom, performance);
    if (!get(workoutSessionDetailsAtom).isEdit) setLocalStorageWorkoutPerformanceState(performance);
  },
);
