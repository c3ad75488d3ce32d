/** Meals of a meal plan need all three IDs, those of the recipe book only `mealId`. */
export interface MealLink {
  mealId: string;
  mealGroupId?: string | null;
  mealPlanId?: string | null;
}

export const getMealParams = ({mealId, mealGroupId, mealPlanId}: MealLink) =>
  mealGroupId && mealPlanId ? {mealId, mealGroupId, mealPlanId} : {mealId};
