import {repValueToSeconds} from '@/shared/workouts';

import type {TrainingExercise} from '../model/slides';

/** How long a circuit takes as planned, in milliseconds, with every rest but the one after it. */
export const getTotalExerciseDuration = ({exercises, rounds}: Pick<TrainingExercise, 'exercises' | 'rounds'>) =>
  exercises.reduce(
    (sum, {reps, restTime}) => sum + repValueToSeconds(reps.range?.lower ?? 0, reps.type) * 1000 + (restTime ?? 0),
    0,
  ) * rounds;
