import {WeightGoalType} from '@/api/schemaTypes.generated';

import type {WeightGoalInProgress} from '../useWeightGoal';

/** What the widgets show of the goal in progress, in kilograms. Nothing while a weight is missing. */
export function getShownWeightGoal({weightGoal, initialWeight}: WeightGoalInProgress) {
  // A milestone begins where the one before ended.
  const start = weightGoal?.previousWeightGoal?.targetInKilograms || initialWeight;
  const current = weightGoal?.currentWeight;
  return weightGoal && start && current ? {goal: weightGoal, start, current, initialWeight} : null;
}

export type ShownWeightGoal = NonNullable<ReturnType<typeof getShownWeightGoal>>;

/** In whole percent; above 100 for who has passed the target. */
export function getWeightProgress({goal, start, current}: ShownWeightGoal) {
  if (goal.completedAt) return 100;
  const isOnTheWay =
    (goal.type === WeightGoalType.Surplus && current > start) ||
    (goal.type === WeightGoalType.Deficit && current < start);
  if (!isOnTheWay) return 0;
  const distance = Math.abs(start - (goal.targetInKilograms ?? start));
  // Who starts at the target is there with the first gram.
  return distance ? Math.round((Math.abs(start - current) / distance) * 100) : 100;
}
