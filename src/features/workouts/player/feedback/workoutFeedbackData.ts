import {atom} from 'jotai';

export interface WorkoutFeedback {
  startAt: Date;
  endAt: Date;
  /** 1 to 5; 0 for none yet. */
  exhaustionScore: number;
  enjoymentScore: number;
  comment: string;
}

interface EnteredFeedback extends Partial<WorkoutFeedback> {
  /** The session of a new workout, or the id of a logged one. */
  workoutId?: string;
}

/** What the client has entered on a workout's ratings: it's still there when they come back from another set. */
export const workoutFeedbackDataAtom = atom<EnteredFeedback>({});
