import {createContext, useContext} from 'react';

import type {RoundPerformance} from '@/shared/workouts';

/** A recorded set from the server. Any field may be missing. */
export type SetPerformance = {[Name in keyof RoundPerformance]?: RoundPerformance[Name] | null};

interface WorkoutPerformanceValue {
  clientExerciseSetPerformance: readonly SetPerformance[];
}

/** The recorded sets of a logged workout, in the client's units. */
export const WorkoutPerformanceContext = createContext<WorkoutPerformanceValue>({clientExerciseSetPerformance: []});

type SetPosition = Pick<SetPerformance, 'exerciseIndex' | 'dropIndex' | 'roundIndex' | 'supersetChildIndex'>;

/** The recorded set at a position. Null matches only null; an undefined field matches anything. */
export function useSetPerformance(position: SetPosition) {
  const {clientExerciseSetPerformance} = useContext(WorkoutPerformanceContext);
  const names = (Object.keys(position) as (keyof SetPosition)[]).filter(name => position[name] !== undefined);
  return clientExerciseSetPerformance.find(done => names.every(name => (done[name] ?? null) === position[name]));
}
