interface MealLink {
  mealId: string;
  mealGroupId?: string | null;
  mealPlanId?: string | null;
}

/** The ids by which a meal's screen, and the diary, find it. One of a plan needs both of the plan's. */
export const getMealParams = ({mealId, mealGroupId, mealPlanId}: MealLink) =>
  mealGroupId && mealPlanId ? {mealId, mealGroupId, mealPlanId} : {mealId};
