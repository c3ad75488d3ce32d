import type {TrainingSetFragment} from '@/api/operations/training/TrainingSet.generated';
import type {WorkoutPlanSessionQuery} from '@/api/operations/workouts/ClassicPlayer.generated';
import {ActivityType} from '@/api/schemaTypes.generated';

export type WorkoutPlanSession = NonNullable<WorkoutPlanSessionQuery['workoutPlanSession']>;
export type WorkoutSessionSet = TrainingSetFragment;

/** Its exercises are done by turns, round after round, and each is recorded for itself. */
export const isSupersetOrCircuit = ({type}: {type: ActivityType}) =>
  type === ActivityType.Superset || type === ActivityType.Circuit;

/**
 * The last time's values of a drop stand under the drop's own id, or under that of the exercise from which it drops: the newer
 * player has written the former, this one writes the latter. Gives each drop its own.
 */
export function withPreviousDrops(set: WorkoutSessionSet): WorkoutSessionSet {
  const [main] = set.exercises;
  if (set.type !== ActivityType.Dropset || !main) return set;
  const exercises = set.exercises.map((exercise, dropIndex) => {
    const {uniqueExerciseId, latestDataPerformance: own} = exercise;
    if (dropIndex === 0) return exercise;
    const underMain = main.latestDataPerformance?.filter(previous => previous?.dropIndex === dropIndex) ?? [];
    const previous = underMain.map(done => done && {...done, uniqueExerciseId});
    return {...exercise, latestDataPerformance: previous.length > 0 ? previous : own};
  });
  return {...set, exercises};
}
