/*
 * Translates what a task is linked to between the API's metadata and the flat TaskDetails. Reading
 * picks the fields by the metadata's typename. Writing passes the details through, except that an
 * activity with a session id is reduced to that id: {trackingActivityType, workoutSessionId}
 * becomes {workoutSessionId}.
 */
import type {PlannerTaskFragment} from '@/api/operations/planner/PlannerTask.generated';
import {
  ClientPlannerTaskCategory,
  type ClientPlannerTaskMetadataInput,
  type TrackingActivityType,
} from '@/api/schemaTypes.generated';

/**
 * Makes each key optional and nullable, so API values fit without converting null to undefined
 * first.
 */
type Nullish<Values> = {[Key in keyof Values]?: Values[Key] | null};

/** The activity, training session or meal that a task is linked to. */
export type TaskDetails = Nullish<{
  trackingActivityType: TrackingActivityType;
  workoutSessionId: string;
  mealId: string;
  mealGroupId: string;
  mealPlanId: string;
}>;

export function mapMetadataToDetails(
  metadata: PlannerTaskFragment['metadata'] | null | undefined,
): TaskDetails | undefined {
  switch (metadata?.__typename) {
    case 'ClientPlannerTaskTrainingMetadata': {
      // The loaded session's id wins. If the session is null, the plain workoutSessionId is kept
      // and the activity type stays undefined.
      const {workoutSession, workoutSessionId} = metadata;
      return {
        trackingActivityType: workoutSession?.trackingActivityType,
        workoutSessionId: workoutSession?.id ?? workoutSessionId,
      };
    }
    case 'ClientPlannerTaskMealMetadata': {
      const {mealId, mealGroupId, mealPlanId} = metadata;
      return {mealId, mealGroupId, mealPlanId};
    }
    case 'ClientPlannerTaskActivityMetadata':
      return {trackingActivityType: metadata.trackingActivityType};
    // Null or undefined metadata also ends up here, because the optional chaining makes the
    // typename undefined.
    default:
      return undefined;
  }
}

/** For a training session, the server determines the activity type itself. */
export const mapCategoryDetailsToMetadata = (
  category: ClientPlannerTaskCategory,
  details: TaskDetails = {},
): ClientPlannerTaskMetadataInput =>
  category === ClientPlannerTaskCategory.Activity && details.workoutSessionId
    ? {workoutSessionId: details.workoutSessionId}
    : details;
