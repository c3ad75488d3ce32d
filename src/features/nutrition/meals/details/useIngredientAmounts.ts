import {useApolloClient} from '@apollo/client/react';
import {useRef, useState} from 'react';

import {
  IngredientTable_MealIngredientsDocument,
  IngredientTable_RecipeBookMealIngredientsDocument,
} from '@/api/operations/nutrition/MealDetails.generated';
import {useMobileTranslation} from '@/i18n';
import {Toast} from '@/ui';

interface ShownMeal {
  mealId: string;
  mealGroupId?: string | null;
  mealPlanId?: string | null;
  /** For which the meal itself has the amounts. */
  initialServings: number;
}

/** The server's words for the amounts, in the order of the meal's ingredients. The app scales none: pieces and spoons don't. */
type Amounts = readonly (string | null)[];

/**
 * The servings that the ingredients are shown for. The table follows the control: after a failure the control goes back to
 * what the table shows.
 */
export function useIngredientAmounts({mealId, mealGroupId, mealPlanId, initialServings}: ShownMeal) {
  const client = useApolloClient();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const [shown, setShown] = useState<{servings: number; amounts: Amounts}>({servings: initialServings, amounts: []});
  const [servings, setServings] = useState(initialServings);
  const latest = useRef(initialServings);

  const fetchAmounts = async (count: number) => {
    const options = {fetchPolicy: 'cache-first', errorPolicy: 'none'} as const;
    const request =
      mealGroupId && mealPlanId
        ? client
            .query({
              ...options,
              query: IngredientTable_MealIngredientsDocument,
              variables: {mealId, mealGroupId, mealPlanId, servings: count},
            })
            .then(({data}) => data?.meal)
        : client
            .query({
              ...options,
              query: IngredientTable_RecipeBookMealIngredientsDocument,
              variables: {mealId, servings: count},
            })
            .then(({data}) => data?.recipeBookMeal);
    const ingredients = (await request)?.ingredients;
    if (!ingredients) throw new Error('The meal has no ingredients any more');
    return ingredients.map(({amountPrint}) => amountPrint);
  };

  const changeServings = async (count: number) => {
    latest.current = count;
    setServings(count);
    try {
      const amounts = count === initialServings ? [] : await fetchAmounts(count);
      if (latest.current === count) setShown({servings: count, amounts});
    } catch {
      if (latest.current !== count) return;
      latest.current = shown.servings;
      setServings(shown.servings);
      Toast.show({status: 'error', title: t('error_occured')});
    }
  };

  return {servings, amounts: shown.amounts, isLoading: servings !== shown.servings, changeServings};
}
