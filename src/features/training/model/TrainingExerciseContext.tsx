import {createContext, type ReactNode, useContext} from 'react';

import type {TrainingExercise} from './slides';

const TrainingExerciseContext = createContext<TrainingExercise | null>(null);

interface TrainingExerciseProviderProps {
  /** Keep it stable between renders: a new object re-renders everything below. */
  trainingExercise: TrainingExercise;
  children: ReactNode;
}

/** Provides the current slide, or one of its slots. */
export const TrainingExerciseProvider = ({trainingExercise, children}: TrainingExerciseProviderProps) => (
  <TrainingExerciseContext value={trainingExercise}>{children}</TrainingExerciseContext>
);

export function useTrainingExerciseContext() {
  const trainingExercise = useContext(TrainingExerciseContext);
  if (!trainingExercise) throw new Error('useTrainingExerciseContext must be used within a TrainingExerciseProvider');
  return {trainingExercise};
}
