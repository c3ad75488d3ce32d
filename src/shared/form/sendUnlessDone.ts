import {isNotFound} from '@/shared/errors';

import {assertSuccess, isOutcomeUnknown} from './createOnce';

/** The state of a change or deletion across retries. */
export interface Attempt {
  /** A response was lost, so the server may have applied the change. */
  isUncertain: boolean;
  isDone: boolean;
}

export const createAttempt = (): Attempt => ({isUncertain: false, isDone: false});

/**
 * Sends a change or deletion, unless the server has already applied it. `isApplied` checks that after a lost response. Throws if the
 * change isn't applied: to retry, call it again with the same `attempt`.
 */
export async function sendUnlessDone(attempt: Attempt, send: () => Promise<unknown>, isApplied = async () => false) {
  attempt.isDone ||= attempt.isUncertain && (await isApplied());
  if (attempt.isDone) return;
  try {
    assertSuccess(await send());
  } catch (error) {
    const isUnknown = isOutcomeUnknown(error);
    attempt.isUncertain ||= isUnknown;
    // If the item is gone, someone else may have deleted it.
    const mayBeApplied = isUnknown || isNotFound(error);
    if (!mayBeApplied || !(await isApplied().catch(() => false))) throw error;
  }
  attempt.isDone = true;
}
