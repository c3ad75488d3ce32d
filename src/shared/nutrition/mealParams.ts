/** A meal of a plan is found by all three ids; one of the recipe book by its own alone. */
export interface MealLink {
  mealId: string;
  mealGroupId?: string | null;
  mealPlanId?: string | null;
}

/** The ids by which a meal's screen, and the diary, find it. */
export const getMealParams = ({mealId, mealGroupId, mealPlanId}: MealLink) =>
  mealGroupId && mealPlanId ? {mealId, mealGroupId, mealPlanId} : {mealId};
