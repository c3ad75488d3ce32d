import {ActivityType} from '@/api/schemaTypes.generated';

import {hasExercises} from '../model/slides';

export interface SteppedSet {
  type: ActivityType;
  rounds: number;
  exercises: readonly unknown[];
}

/** For each slide: the step that it belongs to, starting at 1, and how much of that step is filled. */
export const getStepperEntries = (sets: readonly SteppedSet[]) =>
  sets.filter(hasExercises).flatMap(({type, rounds, exercises}, index) => {
    const slides = type === ActivityType.Superset ? rounds * exercises.length : 1;
    return Array.from({length: slides}, (_, slide) => ({step: index + 1, progress: (slide + 1) / slides}));
  });
