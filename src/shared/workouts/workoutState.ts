import {atom} from 'jotai';

import type {RoundPerformance} from './roundsState';

/** What was done, by the set's position in the session. */
export type WorkoutPerformance = Partial<Record<string, RoundPerformance[]>>;

/** What the client has done in the workout that the classic player shows. */
export const workoutPerformanceAtom = atom<WorkoutPerformance>({});
