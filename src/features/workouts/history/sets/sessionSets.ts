import type {UseConvertedWorkoutHistorySessionQuery_WorkoutSessionByClientWorkoutQuery as SessionQuery} from '@/api/operations/workouts/WorkoutHistory.generated';
import {ActivityType, RepType} from '@/api/schemaTypes.generated';
import type {RoundPerformance} from '@/shared/workouts';

import type {SetPerformance} from '../../player/exercise-card/setPerformance';
import {readRecordedSets} from '../../player/logged/recordedSets';

/** The planned session as it was when the workout was logged. */
export type LoggedSession = NonNullable<SessionQuery['workoutSessionByClientWorkout']>;
export type SessionSet = NonNullable<LoggedSession['workoutSessionSets']>[number];
export type SetExercise = SessionSet['exercises'][number];

/** Each drop of a drop set counts as one set, regardless of rounds. */
export const countSets = (sets: readonly Pick<SessionSet, 'type' | 'rounds' | 'exercises'>[]) =>
  sets.reduce((total, {type, rounds, exercises}) => {
    if (type === ActivityType.Dropset) return total + exercises.length;
    return total + (exercises.length || 1) * (rounds ?? 0);
  }, 0);

/** The main exercise of a drop set, followed by its drops. */
export function getDrops([main, ...others]: readonly SetExercise[]) {
  return main ? [main, ...others.filter(({sortWeight}) => sortWeight > 0)] : [];
}

/** The unit of a "max" set with this plan. */
export function getMaxType(exercise: Pick<SetExercise, 'reps'> | undefined) {
  if (!exercise) return undefined;
  const {type} = exercise.reps;
  return type === RepType.Max ? RepType.Repetition : type;
}

/** Older circuit records don't name their exercise. Assigns them in order. */
export const assignLegacySets = (
  recorded: readonly SetPerformance[],
  sets: readonly SessionSet[],
): readonly RoundPerformance[] =>
  readRecordedSets({rows: recorded, sets, isImperial: false}).map(({displayed}) => displayed);
