import type {SharedWorkoutPlanSessionScreen_SharedWorkoutPlanFragment} from '@/api/operations/training/SharedPlans.generated';

interface Answer {
  me: Pick<SharedWorkoutPlanSessionScreen_SharedWorkoutPlanFragment, 'clientPeriod'> | null;
}

/** The plans that every client of the product gets; nothing while they aren't known, or the product has none. */
export const selectSharedPlans = ({me}: Answer) =>
  me?.clientPeriod?.product?.details?.sharedWorkoutPlanDetails?.workoutPlans;
