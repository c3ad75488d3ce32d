import {createContext, type ReactNode, useContext} from 'react';

import type {TrainingExercise} from './slides';

const TrainingExerciseContext = createContext<TrainingExercise | null>(null);

interface TrainingExerciseProviderProps {
  /** Keep the object from render to render: a new one redraws everything below. */
  trainingExercise: TrainingExercise;
  children: ReactNode;
}

/** Tells everything below which slide, or which slot of one, it shows. */
export const TrainingExerciseProvider = ({trainingExercise, children}: TrainingExerciseProviderProps) => (
  <TrainingExerciseContext value={trainingExercise}>{children}</TrainingExerciseContext>
);

export function useTrainingExerciseContext() {
  const trainingExercise = useContext(TrainingExerciseContext);
  if (!trainingExercise) throw new Error('useTrainingExerciseContext must be used within a TrainingExerciseProvider');
  return {trainingExercise};
}
