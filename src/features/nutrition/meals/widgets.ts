import {MealFavoritesWidget_MealFavoritesDocument} from '@/api/operations/nutrition/MealFavorites.generated';
import {MealPlanWidget_MealPlansDocument} from '@/api/operations/nutrition/MealPlan.generated';
import {lazyWidget} from '@/shared/widgets';
import {imageCardSizeMap} from '@/ui/rows/imageCardSizes';

const {width, imageProps} = imageCardSizeMap.lg;

/** What the widgets ask with. The prefetch must ask for the same, or the widgets ask again. */
export const mealPlansVariables = {width: 2 * width, height: 2 * imageProps.height};
export const mealFavoritesVariables = {first: 12, offset: 0};

export const MealPlanWidget = lazyWidget(async () => (await import('./MealPlanWidget')).MealPlanWidget, {
  fetch: ({query}) => query({query: MealPlanWidget_MealPlansDocument, variables: mealPlansVariables}),
});

export const MealFavoritesWidget = lazyWidget(async () => (await import('./MealFavoritesWidget')).MealFavoritesWidget, {
  fetch: ({query}) => query({query: MealFavoritesWidget_MealFavoritesDocument, variables: mealFavoritesVariables}),
});
