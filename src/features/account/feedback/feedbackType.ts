/**
 * The value and the type below share one name, so a single import serves both.
 */
export const FeedbackType = {
  AppFeedback: 'appFeedback',
  BetaTrainingTrackerFeedback: 'betaTrainingTrackerFeedback',
} as const;
export type FeedbackType = (typeof FeedbackType)[keyof typeof FeedbackType];
