import {useEffect} from 'react';

import {createDocumentKey, useStorageContext} from '@/core/storage/StorageContext';

interface PlanVersion {
  id: string;
  publishedAt: string | null;
  uniquePlanVersionId: string | null;
}

export const getVersionKey = ({id, publishedAt, uniquePlanVersionId}: PlanVersion) =>
  createDocumentKey({id, createdAt: publishedAt, latestUniquePlanVersionId: uniquePlanVersionId});

interface NewVersionOptions {
  latestVersion: PlanVersion | null | undefined;
  /** The version that the listed sessions belong to. */
  workoutPlanVersionId: string | null | undefined;
  hasTrackedWorkouts: boolean;
  /** Everything above is as the server has it now. */
  isKnown: boolean;
}

/**
 * Notes that the client has opened the plan's latest version. If they have trained by an earlier one, the classic player
 * tells them that the plan's values are others now.
 */
export function useMarkPlanVersionSeen({
  latestVersion,
  workoutPlanVersionId,
  hasTrackedWorkouts,
  isKnown,
}: NewVersionOptions) {
  const {getDocumentReadStatus, markDocumentAsRead, markWorkoutVersionTrackingAsReset} = useStorageContext();
  const versionKey = latestVersion && getVersionKey(latestVersion);
  const isNew = isKnown && versionKey && !getDocumentReadStatus(versionKey);
  useEffect(() => {
    if (!isNew) return;
    if (hasTrackedWorkouts && workoutPlanVersionId) markWorkoutVersionTrackingAsReset(workoutPlanVersionId);
    markDocumentAsRead(versionKey);
  }, [
    isNew,
    versionKey,
    hasTrackedWorkouts,
    workoutPlanVersionId,
    markDocumentAsRead,
    markWorkoutVersionTrackingAsReset,
  ]);
}
