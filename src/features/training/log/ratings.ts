/** What a client says of a session. */
export interface Ratings {
  /** 1 to 5; 0 for none yet. */
  exhaustionScore: number;
  enjoymentScore: number;
  comment: string;
}

/** Keeps what was entered, for who goes back to the session before it is saved. */
export interface KeptRatings {
  read: () => Partial<Ratings>;
  write: (ratings: Ratings) => void;
}
