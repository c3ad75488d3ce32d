/*
 * Turns parts of a client's profile into short texts or translation keys. The functions are pure
 * and take the current time and fallback texts as arguments, so translation stays with the caller.
 */
import {differenceInDays} from 'date-fns';

import type {ClientMisc_ProfileFragment} from '@/api/operations/clients/ClientInfo.generated';
import {MacroSplitType, WeightGoalType} from '@/api/schemaTypes.generated';
import {capitalize} from '@/ui';

type Client = Pick<ClientMisc_ProfileFragment, 'measurementHistory' | 'weightGoal'>;
type MealPlan = NonNullable<NonNullable<ClientMisc_ProfileFragment['fitnessPackage']>['mealPlans']>[number];

/**
 * The Record type makes the compiler demand an entry for every member of the enum.
 */
const GOALS: Record<WeightGoalType, string> = {
  [WeightGoalType.Deficit]: 'lose_weight',
  [WeightGoalType.Surplus]: 'gain_weight',
  [WeightGoalType.Maintenance]: 'maintain_weight',
};

/** Returns a translation key, or undefined for a goal type that this app version doesn't know. */
export function getGoalText({measurementHistory, weightGoal}: Client): string | undefined {
  // Must come before the goal check: a client with a goal but no measurements gets this key.
  if (!measurementHistory?.length) return 'no_measurements';
  if (!weightGoal?.type) return 'no_goal';
  return GOALS[weightGoal.type];
}

/**
 * Rounds down twice, to full days and then to full weeks: 13 days give 1. A past end date gives a
 * negative number, which is raised to 0.
 */
export const getWeeksLeft = (endAt: Date | null | undefined, now: Date) =>
  endAt ? Math.max(0, Math.floor(differenceInDays(endAt, now) / 7)) : 0;

/**
 * An empty list joins to an empty string, so || is needed here; ?? would let it through.
 */
export const getLocationsText = (locations: readonly string[] | null | undefined, none: string) =>
  capitalize(locations?.join(', ') || none);

/** Returns undefined for plans that only have a calorie goal. */
export function getMacroSplitText(plan: Pick<MealPlan, 'macroTiming'> | undefined, none: string) {
  const {name, macroSplitEntry: entry} = plan?.macroTiming ?? {};
  // Also covers a missing plan, timing or entry, as the type is then undefined.
  if (entry?.type !== MacroSplitType.Macros) return undefined;
  if (!entry.split) return none;
  const {protein, carbohydrate, fat} = entry.split;
  return `P:${protein} C:${carbohydrate} F:${fat} - ${entry.name ?? ''}\n${name ?? ''}`;
}
