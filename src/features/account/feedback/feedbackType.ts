/** What a client's feedback to the app's maker is about. */
export const FeedbackType = {
  AppFeedback: 'appFeedback',
  BetaTrainingTrackerFeedback: 'betaTrainingTrackerFeedback',
} as const;
export type FeedbackType = (typeof FeedbackType)[keyof typeof FeedbackType];
