import {isValid} from 'date-fns';

export const DOCUMENT_KEY_PREFIX = 'DOCUMENTS:';
export const RESET_WORKOUT_TRACKING_KEY_PREFIX = 'RESETWORKOUTTRACKING:';

/** A plan version, file, benefit or referral programme that counts as new until the user opens it. */
export interface ReadableDocument {
  id: string;
  createdAt: Date | string | null;
  /** A plan that is published anew is new again. */
  latestUniquePlanVersionId?: string | null;
}

export function createDocumentKey({id, createdAt, latestUniquePlanVersionId}: ReadableDocument) {
  if (latestUniquePlanVersionId) return DOCUMENT_KEY_PREFIX + latestUniquePlanVersionId;
  const time = new Date(createdAt ?? 0);
  return DOCUMENT_KEY_PREFIX + id + (isValid(time) ? time.toISOString() : '');
}

export const createResetWorkoutTrackingKey = (workoutPlanVersionId: string) =>
  RESET_WORKOUT_TRACKING_KEY_PREFIX + workoutPlanVersionId;
