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
  /** The version to which the listed sessions belong. */
  workoutPlanVersionId: string | null | undefined;
  hasTrackedWorkouts: boolean;
  /** Whether all of the above is up to date. */
  isUpToDate: boolean;
}

/**
 * Marks the plan's latest version as seen. If the client has trained with an earlier one, the classic player tells them
 * that the planned values have changed.
 */
export function useMarkPlanVersionSeen({
  latestVersion,
  workoutPlanVersionId,
  hasTrackedWorkouts,
  isUpToDate,
}: NewVersionOptions) {
  const {getDocumentReadStatus, markDocumentAsRead, markWorkoutVersionTrackingAsReset} = useStorageContext();
  const versionKey = latestVersion && getVersionKey(latestVersion);
  const isNew = isUpToDate && versionKey && !getDocumentReadStatus(versionKey);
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
