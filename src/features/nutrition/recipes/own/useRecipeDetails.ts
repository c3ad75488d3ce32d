import {useQuery} from '@apollo/client/react';

import {UseRecipeDetails_RecipeDetailsDocument} from '@/api/operations/nutrition/ClientRecipes.generated';
import {FoodDiaryAmountUnit} from '@/api/schemaTypes.generated';
import {writeNumber} from '@/i18n';
import {stripFloatNoise} from '@/shared/measurement';

import type {Recipe} from './recipeItems';

export const CLIENT_RECIPE_QUERY = UseRecipeDetails_RecipeDetailsDocument;

export const useRecipeDetails = (recipeId: string) => useQuery(CLIENT_RECIPE_QUERY, {variables: {recipeId}});

/** For the details table. */
export const getIngredientRows = ({items}: Pick<Recipe, 'items'>) =>
  (items ?? []).map(({name, amount, unitLabel}) => ({
    label: name ?? '',
    value: `${writeNumber(stripFloatNoise(amount ?? 0))} ${unitLabel ?? FoodDiaryAmountUnit.Gram}`,
  }));
