import type {UseConvertedWorkoutHistorySessionQuery_WorkoutSessionByClientWorkoutQuery as SessionQuery} from '@/api/operations/workouts/WorkoutHistory.generated';
import {ActivityType, RepType} from '@/api/schemaTypes.generated';
import type {RoundPerformance} from '@/shared/workouts';

import type {SetPerformance} from '../../player/exercise-card/setPerformance';
import {readRecordedSets} from '../../player/logged/recordedSets';

/** A session of the plan, as it stood for a logged workout. */
export type LoggedSession = NonNullable<SessionQuery['workoutSessionByClientWorkout']>;
export type SessionSet = NonNullable<LoggedSession['workoutSessionSets']>[number];
export type SetExercise = SessionSet['exercises'][number];

/** As the summary counts them: each drop of a drop set is one, whatever its rounds. */
export const countSets = (sets: readonly Pick<SessionSet, 'type' | 'rounds' | 'exercises'>[]) =>
  sets.reduce((total, {type, rounds, exercises}) => {
    if (type === ActivityType.Dropset) return total + exercises.length;
    return total + (exercises.length || 1) * (rounds ?? 0);
  }, 0);

/** The main exercise of a drop set, and what follows it without a rest. */
export function getDrops([main, ...others]: readonly SetExercise[]) {
  return main ? [main, ...others.filter(({sortWeight}) => sortWeight > 0)] : [];
}

/** In what a "max" is counted that was planned like this exercise. */
export function getMaxType(exercise: Pick<SetExercise, 'reps'> | undefined) {
  if (!exercise) return undefined;
  const {type} = exercise.reps;
  return type === RepType.Max ? RepType.Repetition : type;
}

/** What was done, in the client's units, each record under the exercise that it is of. */
export const placeOlderSets = (
  recorded: readonly SetPerformance[],
  sets: readonly SessionSet[],
): readonly RoundPerformance[] => readRecordedSets({rows: recorded, sets, isImperial: false}).map(({shown}) => shown);
