import {repValueToSeconds} from '@/shared/workouts';

import type {TrainingSlide} from '../model/slides';

/** The planned duration of a circuit in milliseconds, with all rests except the one after it. */
export const getTotalExerciseDuration = ({exercises, rounds}: Pick<TrainingSlide, 'exercises' | 'rounds'>) =>
  exercises.reduce(
    (sum, {reps, restTime}) => sum + repValueToSeconds(reps.range?.lower ?? 0, reps.type) * 1000 + (restTime ?? 0),
    0,
  ) * rounds;
