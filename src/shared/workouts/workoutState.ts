import {atom} from 'jotai';

import type {RoundPerformance} from './roundsState';

/** Keyed by the set's position in the session. */
export type WorkoutPerformance = Partial<Record<string, RoundPerformance[]>>;

/** Completed sets of the workout that is open in the classic player. */
export const workoutPerformanceAtom = atom<WorkoutPerformance>({});
