import type {TrainingSetCard_WorkoutSessionSetFragment} from '@/api/operations/training/TrainingSet.generated';
import {ActivityType, type ClientWorkoutPerformanceInput} from '@/api/schemaTypes.generated';

/** A set of the plan, or what a slide of the player knows of it. */
export type PlannedSet = Omit<TrainingSetCard_WorkoutSessionSetFragment, '__typename'>;
export type PlannedExercise = PlannedSet['exercises'][number];

/** What is done so far: the player's `getPerformanceData`. */
export type Completion = readonly Pick<ClientWorkoutPerformanceInput, 'uniqueExerciseId'>[];

/** The exercises that a client knows the set by. The drops of a drop set are one exercise. */
export const getShownExercises = ({type, exercises}: PlannedSet) =>
  type === ActivityType.Dropset ? exercises.slice(0, 1) : exercises;

/** How often each of them is ticked in the whole set. */
export function getTarget(set: PlannedSet, calculateDropSetSetAmount: (set: PlannedSet) => number) {
  if (set.type === ActivityType.Dropset) return calculateDropSetSetAmount(set);
  // A video has one box, however many rounds the plan gives it.
  return set.type === ActivityType.Video ? 1 : set.rounds;
}

/** How often one of them is ticked so far. */
export function countDone({type, exercises}: PlannedSet, exercise: PlannedExercise, completion: Completion) {
  const counted = (type === ActivityType.Dropset ? exercises : [exercise]).map(one => one.uniqueExerciseId);
  return completion.filter(done => counted.includes(done.uniqueExerciseId ?? '')).length;
}
