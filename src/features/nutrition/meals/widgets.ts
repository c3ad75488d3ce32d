import {MealFavoritesWidget_MealFavoritesDocument} from '@/api/operations/nutrition/MealFavorites.generated';
import {MealPlanWidget_MealPlansDocument} from '@/api/operations/nutrition/MealPlan.generated';
import {mealPlansVariables} from '@/shared/nutrition/mealPlansVariables';
import {lazyWidget} from '@/shared/widgets';

/** What the widget asks with. The prefetch must ask for the same, or the widget asks again. */
export const mealFavoritesVariables = {first: 12, offset: 0};

export const MealPlanWidget = lazyWidget(async () => (await import('./MealPlanWidget')).MealPlanWidget, {
  fetch: ({query}) => query({query: MealPlanWidget_MealPlansDocument, variables: mealPlansVariables}),
});

export const MealFavoritesWidget = lazyWidget(async () => (await import('./MealFavoritesWidget')).MealFavoritesWidget, {
  fetch: ({query}) => query({query: MealFavoritesWidget_MealFavoritesDocument, variables: mealFavoritesVariables}),
});
