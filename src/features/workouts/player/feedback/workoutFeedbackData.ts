import {atom} from 'jotai';
import {z} from 'zod';

export const feedbackSchema = z.object({
  startAt: z.coerce.date(),
  endAt: z.coerce.date(),
  /** 1 to 5; 0 for none yet. */
  exhaustionScore: z.number(),
  enjoymentScore: z.number(),
  comment: z.string(),
});
export type WorkoutFeedback = z.infer<typeof feedbackSchema>;

interface EnteredFeedback extends Partial<WorkoutFeedback> {
  /** The session of a new workout, or the id of a logged one. */
  workoutId?: string;
}

/** What the client has entered on a workout's ratings: it's still there when they come back from another set. */
export const workoutFeedbackDataAtom = atom<EnteredFeedback>({});
