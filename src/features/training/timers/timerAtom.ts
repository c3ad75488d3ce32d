import {atom, useSetAtom} from 'jotai';
import type {ReactNode, Ref} from 'react';

import type {TimerOptions} from '@/shared/timers';

export interface TrainingTimerHandle {
  reset: () => void;
  /** As the play button: after the countdown, or at once after a pause. */
  start: () => void;
  pause: () => void;
}

export interface TrainingTimerProps {
  durationInSeconds: number;
  /** The set is done. */
  completed: boolean;
  /** Told at the timer's end and when the client ticks or unticks the set; with 0 ms where the timer never ran. */
  onCompletionChanged: (isCompleted: boolean, elapsedMs: number) => void;
  /** In place of the row with the close button. */
  cardHeader?: ReactNode;
  cardTop?: ReactNode;
  timerRef?: Ref<TrainingTimerHandle>;
  timerProps?: Pick<TimerOptions, 'initialElapsedTimeMs' | 'onTick'>;
}

/** The exercise timer that is open over a session. The screen or modal that draws it takes it along when it goes. */
export const TimerAtom = atom<TrainingTimerProps | null>(null);

/** Opens the exercise timer, or changes the one that is open; null closes it. */
export const useTrainingTimer = () => useSetAtom(TimerAtom);
