import {hasAction, isAvailableAsync, requestReview} from 'expo-store-review';

/** Asks the user to review the app. The system doesn't report whether the dialog appeared. */
export const storeReview = {
  /** Whether the system supports in-app reviews. */
  isAvailable: (): Promise<boolean> => isAvailableAsync(),
  /** Whether the user can write a review at all, in the app or in the store. */
  hasAction: (): Promise<boolean> => hasAction(),
  request: (): Promise<void> => requestReview(),
};
