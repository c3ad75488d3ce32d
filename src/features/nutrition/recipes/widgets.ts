/*
 * Declares the recipe widgets for lazy loading, each with a height and its component behind a
 * dynamic import. The two recipe book widgets also name the query that fetches their data.
 */
import {
  RecipeBookCategoriesWidget_RecipeBookCategoriesQueryDocument,
  RecipeBookScreenWidget_RecipeBookDocument,
} from '@/api/operations/nutrition/RecipeBook.generated';
import {lazyWidget} from '@/shared/widgets';

export const RecipeBookCategoriesWidget = lazyWidget(
  async () => (await import('./book/RecipeBookCategoriesWidget')).RecipeBookCategoriesWidget,
  {
    height: 172,
    fetch: ({query}) => query({query: RecipeBookCategoriesWidget_RecipeBookCategoriesQueryDocument}),
  },
);

export const RecipeBookWidget = lazyWidget(async () => (await import('./book/RecipeBookWidget')).RecipeBookWidget, {
  height: 220,
  fetch: ({query}) => query({query: RecipeBookScreenWidget_RecipeBookDocument}),
});

/**
 * Passes no fetch, unlike the two widgets above.
 */
export const ClientRecipesWidget = lazyWidget(
  async () => (await import('./own/ClientRecipesWidget')).ClientRecipesWidget,
  {height: 220},
);
