/** What a client says of a session. */
export interface Ratings {
  /** 1 to 5; 0 for none yet. */
  exhaustionScore: number;
  enjoymentScore: number;
  comment: string;
}

/** With when it was. */
export interface Feedback extends Ratings {
  endAt: Date;
  durationMs: number;
}

/** Keeps what was entered, for who goes back to the session before it is saved. */
export interface KeptRatings {
  read: () => Partial<Feedback> | undefined;
  write: (feedback: Feedback) => void;
}
