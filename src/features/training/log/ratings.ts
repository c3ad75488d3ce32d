import {z} from 'zod';

/** What a client says of a session, and when it was. */
export const feedbackSchema = z.object({
  endAt: z.coerce.date(),
  durationMs: z.number(),
  /** 1 to 5; 0 for none yet. */
  exhaustionScore: z.number(),
  enjoymentScore: z.number(),
  comment: z.string(),
});
export type Feedback = z.infer<typeof feedbackSchema>;

/** Keeps what was entered, for who goes back to the session before it is saved. */
export interface RatingsDraft {
  read: () => Partial<Feedback> | undefined;
  write: (feedback: Feedback) => void;
}
