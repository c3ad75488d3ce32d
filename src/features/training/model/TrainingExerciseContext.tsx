import {createContext, type ReactNode, useContext} from 'react';

import type {TrainingSlide} from './slides';

const TrainingExerciseContext = createContext<TrainingSlide | null>(null);

interface TrainingExerciseProviderProps {
  /** Keep it stable between renders: a new object re-renders everything below. */
  slide: TrainingSlide;
  children: ReactNode;
}

/** Provides the current slide, or one of its slots. */
export const TrainingExerciseProvider = ({slide, children}: TrainingExerciseProviderProps) => (
  <TrainingExerciseContext value={slide}>{children}</TrainingExerciseContext>
);

export function useTrainingExerciseContext() {
  const slide = useContext(TrainingExerciseContext);
  if (!slide) throw new Error('useTrainingExerciseContext must be used within a TrainingExerciseProvider');
  return {slide};
}
