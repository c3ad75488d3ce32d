/*
 * Reads the user's recipes, as a list or singly by id, through Apollo queries whose documents are
 * exported for refetching.
 */
import {NetworkStatus} from '@apollo/client';
import {useQuery} from '@apollo/client/react';

import {
  UseClientRecipes_ClientRecipesDocument,
  UseRecipeDetails_RecipeDetailsDocument,
} from '@/api/operations/nutrition/ClientRecipes.generated';

export const CLIENT_RECIPES_QUERY = UseClientRecipes_ClientRecipesDocument;
export const CLIENT_RECIPE_QUERY = UseRecipeDetails_RecipeDetailsDocument;

export function useClientRecipes() {
  const query = useQuery(CLIENT_RECIPES_QUERY);
  const recipes = query.data?.me?.profile?.clientRecipes;
  // Cached recipes stay visible during a refetch. After a failed first request, loading is false
  // and the list empty.
  return {query, recipes: recipes ?? [], loading: !recipes && query.networkStatus < NetworkStatus.ready};
}

export const useRecipeDetails = (recipeId: string) => useQuery(CLIENT_RECIPE_QUERY, {variables: {recipeId}});
