/*
 * Queries one recipe by its id, with the id as the query's only variable.
 */
import {useQuery} from '@apollo/client/react';

import {UseRecipeDetails_RecipeDetailsDocument} from '@/api/operations/nutrition/ClientRecipes.generated';

export const CLIENT_RECIPE_QUERY = UseRecipeDetails_RecipeDetailsDocument;

export const useRecipeDetails = (recipeId: string) => useQuery(CLIENT_RECIPE_QUERY, {variables: {recipeId}});
