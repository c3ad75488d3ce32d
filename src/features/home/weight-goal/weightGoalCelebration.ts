/*
 * Decides whether the goal in progress deserves a celebration now, and works out what to show. It
 * checks first that the goal is complete enough to calculate with, then that it was reached today
 * and not yet celebrated. The result has only kilograms and translation keys; units and wording
 * are left to the sheet.
 */
import {isToday} from 'date-fns';

import {WeightGoalType} from '@/api/schemaTypes.generated';
import type {WeightGoalInProgress} from '@/features/weight/useWeightGoal';

const texts = {
  milestone: {
    gained: ['celebration_gained_variation_1', 'celebration_gained_variation_2', 'celebration_gained_variation_3'],
    lost: ['celebration_lost_variation_1', 'celebration_lost_variation_2', 'celebration_lost_variation_3'],
  },
  goal: {
    gained: ['weight_goal_celebration_gained_variation_1'],
    lost: ['weight_goal_celebration_lost_variation_1'],
  },
} as const;

/** The goal or milestone reached today, in kilograms, or null. Maintenance goals are never reached. */
export function getWeightGoalCelebration({weightGoal, initialWeight}: WeightGoalInProgress) {
  // An initial weight of 0 counts as missing, like null, because no change can be calculated from
  // it.
  if (!weightGoal?.id || !weightGoal.type || weightGoal.type === WeightGoalType.Maintenance || !initialWeight)
    return null;
  const {id, completedAt, celebratedAt, previousWeightGoal} = weightGoal;
  // "Today" is the phone's calendar day, so a goal reached yesterday evening is no longer
  // celebrated this morning.
  if (!completedAt || celebratedAt || !isToday(new Date(completedAt))) return null;

  const isMilestone = Boolean(weightGoal.isMilestone);
  const target = weightGoal.targetInKilograms ?? 0;
  // A milestone starts at the previous one's target.
  const start = (isMilestone && previousWeightGoal?.targetInKilograms) || initialWeight;
  // The change is absolute, so losing from 95 to 87.5 gives 7.5. A reached weight of 0 or null is
  // replaced by the target.
  return {
    id,
    isMilestone,
    target,
    change: Math.abs((weightGoal.completedInKilograms || target) - start),
    texts: texts[isMilestone ? 'milestone' : 'goal'][weightGoal.type === WeightGoalType.Surplus ? 'gained' : 'lost'],
  };
}
