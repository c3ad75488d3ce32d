import {isNotFound} from '@/shared/errors';

import {assertSuccess, isOutcomeUnknown} from './createOnce';

/** What is known of one thing that is set or deleted, from its first send until it is done. */
export interface Attempt {
  /** An answer was lost: nobody knows what the server holds. */
  isUncertain: boolean;
  isDone: boolean;
}

export const newAttempt = (): Attempt => ({isUncertain: false, isDone: false});

/**
 * Sends what sets or deletes something, unless it is done. After a lost answer `isApplied` looks whether the server holds by now
 * what was asked of it. Fails unless it does: then call it again with the same `attempt`.
 */
export async function sendUnlessDone(attempt: Attempt, send: () => Promise<unknown>, hasArrived = async () => false) {
  attempt.isDone ||= attempt.isUncertain && (await hasArrived());
  if (attempt.isDone) return;
  try {
    assertSuccess(await send());
  } catch (error) {
    const isLost = isOutcomeUnknown(error);
    attempt.isUncertain ||= isLost;
    // What is gone may have been deleted by somebody else.
    const mayHaveArrived = isLost || isNotFound(error);
    if (!mayHaveArrived || !(await hasArrived().catch(() => false))) throw error;
  }
  attempt.isDone = true;
}
