import {hasAction, isAvailableAsync, requestReview} from 'expo-store-review';

/** The phone's way to ask for a review of the app. Nobody learns whether it was shown. */
export const storeReview = {
  /** Whether the phone can ask inside the app. */
  isAvailable: (): Promise<boolean> => isAvailableAsync(),
  /** Whether there is any way to a review, the store's page included. */
  hasAction: (): Promise<boolean> => hasAction(),
  request: (): Promise<void> => requestReview(),
};
