import {useAtomValue} from 'jotai';

import {repValueToSeconds} from '@/shared/workouts';

import {getPerformanceItemAtom} from './performanceItems';
import type {ValueRange} from './setValues';
import type {TrainingExercise} from './slides';
import {useTrainingExerciseContext} from './TrainingExerciseContext';
import {useTrainingSessionContext} from './TrainingSessionContext';
import {useTrainingExercisePrefilling} from './useTrainingExerciseProgress';

const useSlotState = (item: TrainingExercise) =>
  useAtomValue(getPerformanceItemAtom(useTrainingSessionContext().getPerformanceItem, item));

/** In seconds. If the exercise has no duration, returns its reps. */
export function useTrainingExerciseDuration(item: TrainingExercise) {
  const {repsDone} = useSlotState(item);
  const {repsRange} = useTrainingExercisePrefilling({roundIndex: item.roundIndex ?? 0});
  return repValueToSeconds(repsDone ?? repsRange?.lower ?? 0, item.reps.type);
}

/** The entered weight, or else the suggested one. */
export function useTrainingExerciseWeight(): ValueRange | undefined {
  const {trainingExercise} = useTrainingExerciseContext();
  const {weight} = useSlotState(trainingExercise);
  const {weightRange} = useTrainingExercisePrefilling({roundIndex: trainingExercise.roundIndex ?? 0});
  return weight ? {lower: weight} : weightRange;
}
