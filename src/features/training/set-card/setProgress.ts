import type {TrainingSetCard_WorkoutSessionSetFragment} from '@/api/operations/training/TrainingSet.generated';
import {ActivityType, type ClientWorkoutPerformanceInput} from '@/api/schemaTypes.generated';

/** A planned set, or a slide of the player. */
export type PlannedSet = Omit<TrainingSetCard_WorkoutSessionSetFragment, '__typename'>;
export type PlannedExercise = PlannedSet['exercises'][number];

/** The completed sets, as returned by the player's `getPerformanceData`. */
export type Completion = readonly Pick<ClientWorkoutPerformanceInput, 'uniqueExerciseId'>[];

/** A drop set is displayed as one exercise. */
export const getDisplayedExercises = ({type, exercises}: PlannedSet) =>
  type === ActivityType.Dropset ? exercises.slice(0, 1) : exercises;

/** How often each exercise must be completed. */
export function getRequiredCount(set: PlannedSet, calculateDropSetSetAmount: (set: PlannedSet) => number) {
  if (set.type === ActivityType.Dropset) return calculateDropSetSetAmount(set);
  // A video has one checkbox, however many rounds are planned.
  return set.type === ActivityType.Video ? 1 : set.rounds;
}

export function countCompleted({type, exercises}: PlannedSet, exercise: PlannedExercise, completion: Completion) {
  const counted = (type === ActivityType.Dropset ? exercises : [exercise]).map(one => one.uniqueExerciseId);
  return completion.filter(done => counted.includes(done.uniqueExerciseId ?? '')).length;
}
