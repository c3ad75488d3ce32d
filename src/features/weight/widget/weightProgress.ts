import {WeightGoalType} from '@/api/schemaTypes.generated';

import type {WeightGoalInProgress} from '../useWeightGoal';

/** Weights are in kilograms. Null if one of them is missing. */
export function getDisplayedWeightGoal({weightGoal, initialWeight}: WeightGoalInProgress) {
  // A milestone starts at the previous milestone's target.
  const start = weightGoal?.previousWeightGoal?.targetInKilograms || initialWeight;
  const current = weightGoal?.currentWeight;
  return weightGoal && start && current ? {goal: weightGoal, start, current, initialWeight} : null;
}

export type DisplayedWeightGoal = NonNullable<ReturnType<typeof getDisplayedWeightGoal>>;

/** In whole percent. Can exceed 100. */
export function getWeightProgress({goal, start, current}: DisplayedWeightGoal) {
  if (goal.completedAt) return 100;
  const isProgressing =
    (goal.type === WeightGoalType.Surplus && current > start) ||
    (goal.type === WeightGoalType.Deficit && current < start);
  if (!isProgressing) return 0;
  const distance = Math.abs(start - (goal.targetInKilograms ?? start));
  // If the start equals the target, any progress counts as 100%.
  return distance ? Math.round((Math.abs(start - current) / distance) * 100) : 100;
}
