import {createContext, useContext} from 'react';

import type {RoundPerformance} from '@/shared/workouts';

/** A recorded set, as the server has it: any of it may be missing. */
export type SetPerformance = {[Name in keyof RoundPerformance]?: RoundPerformance[Name] | null};

interface WorkoutPerformanceValue {
  clientExerciseSetPerformance: readonly SetPerformance[];
}

/** What was done in a logged workout, in the client's units. */
export const WorkoutPerformanceContext = createContext<WorkoutPerformanceValue>({clientExerciseSetPerformance: []});

type Place = Pick<SetPerformance, 'exerciseIndex' | 'dropIndex' | 'roundIndex' | 'supersetChildIndex'>;

/** What was done in one place of the workout. A null stands for "none", and what isn't named may be anything. */
export function useSetPerformance(place: Place) {
  const {clientExerciseSetPerformance} = useContext(WorkoutPerformanceContext);
  const names = (Object.keys(place) as (keyof Place)[]).filter(name => place[name] !== undefined);
  return clientExerciseSetPerformance.find(done => names.every(name => (done[name] ?? null) === place[name]));
}
