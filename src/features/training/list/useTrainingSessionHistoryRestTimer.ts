import type {TrainingSlide} from '../model/slides';
import {useRestTimer} from '../timers/useRestTimer';

interface RestOptions {
  slide: TrainingSlide;
  /** Whether this row ends the set. */
  isLastExercise: boolean;
}

/** Starts the rest when a row is checked. Unchecking a row ends a running rest. */
export function useTrainingSessionHistoryRestTimer({slide, isLastExercise}: RestOptions) {
  const setRest = useRestTimer();
  const handleStartRestTimer = (isChecked: boolean) => {
    const {type, restTime, restTimeAfterFormat} = slide;
    const rest = isLastExercise ? restTimeAfterFormat : restTime;
    setRest(
      rest && isChecked
        ? {durationInSeconds: rest / 1000, exerciseType: type, isRestAfterFormat: isLastExercise}
        : null,
    );
  };
  return {handleStartRestTimer};
}
