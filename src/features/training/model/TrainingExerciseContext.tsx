import {createContext, type ReactNode, useContext, useMemo} from 'react';

import type {TrainingExercise} from './slides';

const TrainingExerciseContext = createContext<{trainingExercise: TrainingExercise} | null>(null);

interface TrainingExerciseProviderProps {
  /** Keep the object from render to render: a new one redraws everything below. */
  trainingExercise: TrainingExercise;
  children: ReactNode;
}

/** Tells everything below which slide, or which slot of one, it shows. */
export function TrainingExerciseProvider({trainingExercise, children}: TrainingExerciseProviderProps) {
  const value = useMemo(() => ({trainingExercise}), [trainingExercise]);
  return <TrainingExerciseContext value={value}>{children}</TrainingExerciseContext>;
}

export function useTrainingExerciseContext() {
  const context = useContext(TrainingExerciseContext);
  if (!context) throw new Error('useTrainingExerciseContext must be used within a TrainingExerciseProvider');
  return context;
}
