import {RepType} from '@/api/schemaTypes.generated';

import type {TrainingExercise} from '../model/slides';

/** How long a circuit takes as planned, in milliseconds, with every rest but the one after it. */
export const getTotalExerciseDuration = ({exercises, rounds}: Pick<TrainingExercise, 'exercises' | 'rounds'>) =>
  exercises.reduce((sum, {reps, restTime}) => {
    const unitMs = reps.type === RepType.Minute ? 60_000 : 1000;
    return sum + (reps.range?.lower ?? 0) * unitMs + (restTime ?? 0);
  }, 0) * rounds;
