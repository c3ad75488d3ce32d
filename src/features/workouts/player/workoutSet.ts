import type {TrainingSetFragment} from '@/api/operations/training/TrainingSet.generated';
import type {WorkoutPlanSessionQuery} from '@/api/operations/workouts/ClassicPlayer.generated';
import {ActivityType} from '@/api/schemaTypes.generated';

export type WorkoutPlanSession = NonNullable<WorkoutPlanSessionQuery['workoutPlanSession']>;
export type WorkoutSessionSet = TrainingSetFragment;

/** The exercises alternate within each round, and each is recorded separately. */
export const isSupersetOrCircuit = ({type}: {type: ActivityType}) =>
  type === ActivityType.Superset || type === ActivityType.Circuit;

/**
 * The new player records a drop under its own id, this one under the main exercise's id. Gives each drop its previous
 * values from either.
 */
export function withPreviousDrops(set: WorkoutSessionSet): WorkoutSessionSet {
  const [main] = set.exercises;
  if (set.type !== ActivityType.Dropset || !main) return set;
  const exercises = set.exercises.map((exercise, dropIndex) => {
    const {uniqueExerciseId, latestDataPerformance: recordedUnderDrop} = exercise;
    if (dropIndex === 0) return exercise;
    const recordedUnderMain = main.latestDataPerformance?.filter(previous => previous?.dropIndex === dropIndex) ?? [];
    const previous = recordedUnderMain.map(done => done && {...done, uniqueExerciseId});
    return {...exercise, latestDataPerformance: previous.length > 0 ? previous : recordedUnderDrop};
  });
  return {...set, exercises};
}
