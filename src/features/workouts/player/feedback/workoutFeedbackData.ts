import {atom} from 'jotai';
import {z} from 'zod';

export const feedbackSchema = z.object({
  startAt: z.coerce.date(),
  endAt: z.coerce.date(),
  /** From 1 to 5, or 0 if not rated yet. */
  exhaustionScore: z.number(),
  enjoymentScore: z.number(),
  comment: z.string(),
});
export type WorkoutFeedback = z.infer<typeof feedbackSchema>;

interface EnteredFeedback extends Partial<WorkoutFeedback> {
  /** The session id of a new workout, or the id of a logged one. */
  workoutId?: string;
}

/** Keeps the ratings while the user goes back to the player. */
export const workoutFeedbackDataAtom = atom<EnteredFeedback>({});
