import {z} from 'zod';

export const feedbackSchema = z.object({
  endAt: z.coerce.date(),
  durationMs: z.number(),
  /** 1 to 5, or 0 if not rated yet. */
  exhaustionScore: z.number(),
  enjoymentScore: z.number(),
  comment: z.string(),
});
export type Feedback = z.infer<typeof feedbackSchema>;

/** Keeps the input if the client returns to the session before saving. */
export interface RatingsDraft {
  read: () => Partial<Feedback> | undefined;
  write: (feedback: Feedback) => void;
}
