import type {SharedWorkoutPlanSessionScreen_SharedWorkoutPlanFragment} from '@/api/operations/training/SharedPlans.generated';

interface Answer {
  me: Pick<SharedWorkoutPlanSessionScreen_SharedWorkoutPlanFragment, 'clientPeriod'> | null;
}

/** The plans that every client of the product gets; nothing while that isn't known. */
export const selectSharedPlans = ({me}: Answer) =>
  me && (me.clientPeriod?.product?.details?.sharedWorkoutPlanDetails?.workoutPlans ?? []);
