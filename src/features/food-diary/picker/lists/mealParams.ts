interface MealMetadata {
  mealId: string | null;
  mealGroupId: string | null;
  mealPlanId: string | null;
}

/** The ids by which a meal's screen finds it. One of a plan needs both of the plan's. */
export function getMealParams({mealId, mealGroupId, mealPlanId}: MealMetadata) {
  if (!mealId) return undefined;
  return mealGroupId && mealPlanId ? {mealId, mealGroupId, mealPlanId} : {mealId};
}
