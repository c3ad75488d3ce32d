/*
 * Keeps two states apart: the servings that the user selected and the servings whose amounts are
 * on display. changeServings updates the selection at once, loads the amounts and then moves the
 * display along, or moves the selection back on failure. A ref holds the newest selection, so that
 * slow responses to earlier ones are ignored.
 */
import {useApolloClient} from '@apollo/client/react';
import {useRef, useState} from 'react';

import {
  IngredientTable_MealIngredientsDocument,
  IngredientTable_RecipeBookMealIngredientsDocument,
} from '@/api/operations/nutrition/MealDetails.generated';
import {useMobileTranslation} from '@/i18n';
import {Toast} from '@/ui';

interface IngredientAmountsOptions {
  mealId: string;
  /**
   * The plan's query needs this and mealPlanId. If either is missing, the meal is loaded from the
   * recipe book.
   */
  mealGroupId?: string | null;
  mealPlanId?: string | null;
  /** The number of servings that the meal was loaded with. */
  initialServings: number;
}

/**
 * Formatted by the server, in the order of the ingredients. The app can't scale them, because pieces and spoons don't scale
 * linearly.
 */
type Amounts = readonly (string | null)[];

/** Loads the ingredient amounts for the selected servings. If that fails, the selection returns to the displayed ones. */
export function useIngredientAmounts({mealId, mealGroupId, mealPlanId, initialServings}: IngredientAmountsOptions) {
  const client = useApolloClient();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const [displayed, setDisplayed] = useState<{servings: number; amounts: Amounts}>({
    servings: initialServings,
    amounts: [],
  });
  const [servings, setServings] = useState(initialServings);
  // A ref, because a pending changeServings sees the state of its own render only.
  const latest = useRef(initialServings);

  const fetchAmounts = async (count: number) => {
    // Servings that were loaded before come from the cache. With the error policy "none", GraphQL
    // errors reject and reach the catch in changeServings.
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
    // A missing meal is handled like a failed request, so the selection goes back.
    if (!ingredients) throw new Error('The meal no longer has ingredients');
    return ingredients.map(({amountPrint}) => amountPrint);
  };

  const changeServings = async (count: number) => {
    latest.current = count;
    setServings(count);
    try {
      // The initial servings need no request. Their amounts are an empty list, as on the first
      // render.
      const amounts = count === initialServings ? [] : await fetchAmounts(count);
      // If the user selects 2 and then 3, the response for 2 finds 3 in the ref and is dropped.
      if (latest.current === count) setDisplayed({servings: count, amounts});
    } catch {
      // A failure of an outdated request must not undo the newer selection or show an error.
      if (latest.current !== count) return;
      latest.current = displayed.servings;
      setServings(displayed.servings);
      Toast.show({status: 'error', title: t('error_occured')});
    }
  };

  // From 1 to 2 servings, this is true while 2 is selected and 1 displayed. It ends when either
  // value catches up with the other.
  return {servings, amounts: displayed.amounts, isLoading: servings !== displayed.servings, changeServings};
}
