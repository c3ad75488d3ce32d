/*
 * Wraps the nutrition widgets in `lazyWidget`, so a widget's module is imported only when its
 * loader runs. Some entries also carry a `fetch` option, which runs the widget's query through the
 * `query` function it is given and needs no code from the widget's module. The documents and
 * variables are therefore imported here directly.
 */
import {MealFavoritesWidget_MealFavoritesDocument} from '@/api/operations/nutrition/MealFavorites.generated';
import {MealPlanWidget_MealPlansDocument} from '@/api/operations/nutrition/MealPlan.generated';
import {
  RecipeBookCategoriesWidget_RecipeBookCategoriesQueryDocument,
  RecipeBookScreenWidget_RecipeBookDocument,
} from '@/api/operations/nutrition/RecipeBook.generated';
import {mealPlansVariables} from '@/shared/nutrition/mealPlansVariables';
import {lazyWidget} from '@/shared/widgets';

/** Used by the widget and its prefetch. With different variables, the widget would query again. */
export const mealFavoritesVariables = {first: 12, offset: 0};

export const MealPlanWidget = lazyWidget(async () => (await import('./meals/MealPlanWidget')).MealPlanWidget, {
  // Apollo caches a field separately for different arguments, so this result only serves a query
  // with equal variables. Change them in the shared constant, not here.
  fetch: ({query}) => query({query: MealPlanWidget_MealPlansDocument, variables: mealPlansVariables}),
});

export const MealFavoritesWidget = lazyWidget(
  async () => (await import('./meals/MealFavoritesWidget')).MealFavoritesWidget,
  {
    fetch: ({query}) => query({query: MealFavoritesWidget_MealFavoritesDocument, variables: mealFavoritesVariables}),
  },
);

export const RecipeBookCategoriesWidget = lazyWidget(
  async () => (await import('./recipes/book/RecipeBookCategoriesWidget')).RecipeBookCategoriesWidget,
  {
    height: 172,
    fetch: ({query}) => query({query: RecipeBookCategoriesWidget_RecipeBookCategoriesQueryDocument}),
  },
);

export const RecipeBookWidget = lazyWidget(
  async () => (await import('./recipes/book/RecipeBookWidget')).RecipeBookWidget,
  {
    height: 220,
    fetch: ({query}) => query({query: RecipeBookScreenWidget_RecipeBookDocument}),
  },
);

/**
 * Has no `fetch`, so these options start no query ahead of the widget.
 */
export const ClientRecipesWidget = lazyWidget(
  async () => (await import('./recipes/own/ClientRecipesWidget')).ClientRecipesWidget,
  {height: 220},
);

export const ShoppingListWidget = lazyWidget(
  async () => (await import('./shopping-list/ShoppingListWidget')).ShoppingListWidget,
  {height: 74},
);
