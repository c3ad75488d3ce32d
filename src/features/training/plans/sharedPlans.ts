import type {SharedWorkoutPlanSessionScreen_SharedWorkoutPlanFragment} from '@/api/operations/training/SharedPlans.generated';

interface SharedPlansResponse {
  me: Pick<SharedWorkoutPlanSessionScreen_SharedWorkoutPlanFragment, 'clientPeriod'> | null;
}

/** The plans that all clients of the product share. Undefined if there are none or they haven't loaded. */
export const selectSharedPlans = ({me}: SharedPlansResponse) =>
  me?.clientPeriod?.product?.details?.sharedWorkoutPlanDetails?.workoutPlans;
