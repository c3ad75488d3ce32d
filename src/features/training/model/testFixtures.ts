/*
 * Builds sets, exercises and previous performances for tests, filling in the required fields so
 * that a test states only what matters to it. Overrides are spread last and replace a field as a
 * whole: an exercise given its own `weight` keeps nothing of the default one. An exercise passed
 * to a set as a string uses that string as both of its ids. Sets of the same type share one id.
 */
import {ActivityType, RepType, WeightType} from '@/api/schemaTypes.generated';

import type {TrainingSet, TrainingSetExercise} from './slides';

type Range = TrainingSetExercise['reps']['range'];

/**
 * `as const` keeps the type name a literal, which the generated types need. The range has no
 * default, so a test decides whether there is a plan.
 */
export const createTestReps = (range: Range, type: RepType = RepType.Repetition) => ({
  __typename: 'WorkoutReps' as const,
  type,
  range,
});

export const createTestWeight = (range: Range, type: WeightType = WeightType.Mass) => ({
  __typename: 'WorkoutWeight' as const,
  type,
  range,
});

/** Defaults to 8 to 12 reps with a weight of 40 to 50, and no previous values. */
export const createTestExercise = (id: string, fields: Partial<TrainingSetExercise> = {}): TrainingSetExercise => ({
  __typename: 'WorkoutSessionSetExercise',
  id,
  uniqueExerciseId: id,
  sortWeight: 0,
  restTime: null,
  note: null,
  reps: createTestReps({lower: 8, upper: 12}),
  weight: createTestWeight({lower: 40, upper: 50}),
  latestDataPerformance: null,
  exercise: {
    __typename: 'Exercise',
    id: `${id} exercise`,
    name: id,
    instructions: null,
    equipment: null,
    clientPrivateNote: null,
    image: null,
    video: null,
  },
  ...fields,
});

type Previous = NonNullable<TrainingSetExercise['latestDataPerformance']>[number];

/**
 * Describes round 0 with nothing recorded and no link to an exercise. For a later round, pass
 * `roundIndex`, which counts from 0.
 */
export const previousSet = (fields: Partial<Previous>): Previous => ({
  __typename: 'ClientExerciseSetPerformance',
  clientWorkoutId: null,
  exerciseId: null,
  exerciseIndex: null,
  uniqueExerciseId: null,
  roundIndex: 0,
  dropIndex: null,
  supersetChildIndex: null,
  repType: RepType.Repetition,
  repsDone: null,
  weight: null,
  ...fields,
});

/** Previous values for the first round. */
export const withHistory = (repsDone: number | null, weight: number | null) => ({
  latestDataPerformance: [previousSet({repsDone, weight})],
});

/** `createTestSet('superset', 3, 'A', 'B')`; exercises by name or made with `createTestExercise`. */
export const createTestSet = (
  type: ActivityType,
  rounds: number,
  ...exercises: (string | TrainingSetExercise)[]
): TrainingSet => ({
  __typename: 'WorkoutSessionSet',
  id: `${type} set`,
  name: null,
  note: null,
  restTime: null,
  sortWeight: 0,
  type,
  rounds,
  exercises: exercises.map(exercise => (typeof exercise === 'string' ? createTestExercise(exercise) : exercise)),
});
