import {atom} from 'jotai';

import type {RoundPerformance} from '@/shared/workouts';

import type {RecordedSet} from '../logged/recordedSets';

export interface WorkoutFeedback {
  /** Where the client has chosen none, a new workout goes from its start to the moment at which it is rated. */
  startAt?: Date;
  endAt?: Date;
  /** 1 to 5 */
  exhaustionScore?: number;
  enjoymentScore?: number;
  comment?: string;
}

interface WorkoutFeedbackData {
  feedback: WorkoutFeedback;
  /** How much there is to tick. */
  plannedRounds: number;
  /** Of a logged workout, */
  recorded: readonly RecordedSet[];
  /** and what of it the plan has no place for. */
  unplaced: readonly RoundPerformance[];
}

/**
 * What the ratings start from, by the workout that they are about: a new one goes by its session, a logged one by its own id.
 * What is entered there stays while the player is open: the client may go back and train on.
 */
export const workoutFeedbackDataAtom = atom<Partial<Record<string, WorkoutFeedbackData>>>({});
