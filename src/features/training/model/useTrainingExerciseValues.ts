/*
 * Gives the duration and weight to use for a slide, preferring what the client entered over the
 * suggestion. Entered values come from the slot's atom, so callers render again when it changes.
 * Both hooks need the session and exercise contexts.
 */
import {useAtomValue} from 'jotai';

import {repValueToSeconds} from '@/shared/workouts';

import {getPerformanceItemAtom} from './performanceItems';
import type {ValueRange} from './setValues';
import type {TrainingSlide} from './slides';
import {useTrainingExerciseContext} from './TrainingExerciseContext';
import {useTrainingSessionContext} from './TrainingSessionContext';
import {useTrainingExercisePrefilling} from './useTrainingExerciseProgress';

const useSlotState = (slide: TrainingSlide) =>
  useAtomValue(getPerformanceItemAtom(useTrainingSessionContext().getPerformanceItem, slide));

/** In seconds. If the exercise has no duration, returns its reps. */
export function useTrainingExerciseDuration(slide: TrainingSlide) {
  const {repsDone} = useSlotState(slide);
  const {repsRange} = useTrainingExercisePrefilling({roundIndex: slide.roundIndex ?? 0});
  // An entered 0 counts as a value here. With nothing entered and a range of 8 to 12, the lower
  // end, 8, is converted.
  return repValueToSeconds(repsDone ?? repsRange?.lower ?? 0, slide.reps.type);
}

/** The entered weight, or else the suggested one. */
export function useTrainingExerciseWeight(): ValueRange | undefined {
  const {slide} = useTrainingExerciseContext();
  const {weight} = useSlotState(slide);
  const {weightRange} = useTrainingExercisePrefilling({roundIndex: slide.roundIndex ?? 0});
  // Unlike the reps above, a weight of 0 falls back to the suggestion.
  return weight ? {lower: weight} : weightRange;
}
