import {atom, useSetAtom} from 'jotai';
import type {ReactNode, Ref} from 'react';

import type {TimerOptions} from '@/shared/timers';

export interface TrainingTimerHandle {
  reset: () => void;
  /** Like the play button: starts after the countdown, or resumes immediately after a pause. */
  start: () => void;
  pause: () => void;
}

export interface TrainingTimerProps {
  durationInSeconds: number;
  /** Whether the set is completed. */
  completed: boolean;
  /**
   * Called when the timer ends, and when the client checks or unchecks the set. The time is 0 if the timer never ran.
   */
  onCompletionChanged: (isCompleted: boolean, elapsedMs: number) => void;
  /** Replaces the row with the close button. */
  cardHeader?: ReactNode;
  cardTop?: ReactNode;
  timerRef?: Ref<TrainingTimerHandle>;
  timerProps?: Pick<TimerOptions, 'initialElapsedTimeMs' | 'onTick'>;
}

/** The open exercise timer. `TrainingSessionScreenTimer` shows it and clears it on unmount. */
export const TimerAtom = atom<TrainingTimerProps | null>(null);

/** Opens or updates the exercise timer. Null closes it. */
export const useTrainingTimer = () => useSetAtom(TimerAtom);
