import type {TrainingExercise} from '../model/slides';
import {useRestTimer} from '../timers/useRestTimer';

interface RestOptions {
  trainingExercise: TrainingExercise;
  /** The set is over after the row. */
  isLastExercise: boolean;
}

/** The rest that follows a press on a row's box. Taking a tick back ends a rest that is running. */
export function useTrainingSessionHistoryRestTimer({trainingExercise, isLastExercise}: RestOptions) {
  const setRest = useRestTimer();
  const handleStartRestTimer = (isTicked: boolean) => {
    const {type, restTime, restTimeAfterFormat} = trainingExercise;
    const rest = isLastExercise ? restTimeAfterFormat : restTime;
    setRest(
      rest && isTicked ? {durationInSeconds: rest / 1000, exerciseType: type, isRestAfterFormat: isLastExercise} : null,
    );
  };
  return {handleStartRestTimer};
}
