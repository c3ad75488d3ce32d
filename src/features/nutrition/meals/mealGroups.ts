import type {MealsScreen_MealPlanQuery} from '@/api/operations/nutrition/MealPlan.generated';

type MealPlan = NonNullable<MealsScreen_MealPlanQuery['loadPublishedMealPlanForClient']>;
export type MealGroup = NonNullable<MealPlan['mealGroups']>[number];

/** One tab per meal group. The coach can rename groups for a client. */
export const getRoutes = ({mealGroups, mealGroupsOverride}: Pick<MealPlan, 'mealGroups' | 'mealGroupsOverride'>) =>
  (mealGroups ?? []).map(mealGroup => ({
    key: mealGroup.id,
    mealGroup,
    title: mealGroupsOverride?.find(({id}) => id === mealGroup.id)?.name ?? mealGroup.name ?? '',
  }));
