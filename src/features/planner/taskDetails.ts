import type {PlannerTaskFragment} from '@/api/operations/planner/PlannerTask.generated';
import {
  ClientPlannerTaskCategory,
  type ClientPlannerTaskMetadataInput,
  type TrackingActivityType,
} from '@/api/schemaTypes.generated';

type Nullish<Values> = {[Key in keyof Values]?: Values[Key] | null};

/** What a task is linked to: an activity, a session of the training plan or a meal. */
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
    default:
      return undefined;
  }
}

/** The server takes a session's type from the session. */
export const mapCategoryDetailsToMetadata = (
  category: ClientPlannerTaskCategory,
  details: TaskDetails = {},
): ClientPlannerTaskMetadataInput =>
  category === ClientPlannerTaskCategory.Activity && details.workoutSessionId
    ? {workoutSessionId: details.workoutSessionId}
    : details;
