/*
 * Switches a meal between favourite and not favourite and reports the result in a toast. A tap
 * goes from toggleFavorite through save to set, which sends the mutation, refreshes the food
 * search and refetches the queries that show favourites. The toast follows only after all of that
 * has succeeded. A removal can be undone from its toast, which runs set again through a second
 * save.
 */
import {useApolloClient} from '@apollo/client/react';

import {
  MealDetailsScreen_FavoriteMealDocument,
  MealDetailsScreen_RecipeBookMealDocument,
  MealDetailsScreen_UnfavoriteMealDocument,
  PublishedMealDocument,
} from '@/api/operations/nutrition/MealDetails.generated';
import {
  MealFavoritesWidget_MealFavoritesDocument,
  MealsFavoritesScreen_FavoriteMealsDocument,
} from '@/api/operations/nutrition/MealFavorites.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {refetchActive} from '@/core/graphql/refetchActive';
import {refreshFoodSearch} from '@/features/food-diary';
import {useMobileTranslation} from '@/i18n';
import {useSave} from '@/shared/form';
import type {MealLink} from '@/shared/nutrition';
import {Toast} from '@/ui';

/**
 * Refetched after each change. A query that shows favourites but is absent here isn't refetched by
 * this hook.
 */
const favoriteQueries = [
  PublishedMealDocument,
  MealDetailsScreen_RecipeBookMealDocument,
  MealsFavoritesScreen_FavoriteMealsDocument,
  MealFavoritesWidget_MealFavoritesDocument,
];

// Both mutations are idempotent.
const context = {canRetry: true};

interface FavoriteMeal extends MealLink {
  isFavorite: boolean;
}

export function useFavoriteMeal({mealId, mealGroupId, mealPlanId, isFavorite}: FavoriteMeal) {
  const client = useApolloClient();
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const {isSaving, save} = useSave({module: 'useFavoriteMeal'});
  // A separate `useSave`, so an undo is sent even while another change is pending.
  const {save: saveUndo} = useSave({module: 'useFavoriteMeal'});

  // A rejected mutation leaves at the first await, so neither the food search nor the queries are
  // refreshed.
  const set = async (shouldBeFavorite: boolean) => {
    await (shouldBeFavorite
      ? client.mutate({
          mutation: MealDetailsScreen_FavoriteMealDocument,
          variables: {mealId, mealGroupId, mealPlanId},
          context,
        })
      : client.mutate({mutation: MealDetailsScreen_UnfavoriteMealDocument, variables: {mealId, mealGroupId}, context}));
    refreshFoodSearch(client.cache);
    // Keep the button loading until the new state is displayed.
    await refetchActive(client, favoriteQueries);
  };

  const toggleFavorite = async () => {
    const action = isFavorite ? 'MealUnfavorited' : 'MealFavorited';
    // Tracked before saving, so failed attempts count as well.
    trackEvent({feature: 'MealPlan', action, pageOrScreen: 'MealDetailsScreen'});
    if (!(await save(() => set(!isFavorite)))) return;
    // Still the value from the render in which the user tapped, although the refetch is done by
    // now. True therefore means that the meal was just removed.
    if (isFavorite) {
      Toast.show({
        status: 'info',
        title: t('dynamic_meal_plans.meals_screen.favorite_removed'),
        actionButton: {
          label: t('common.undo'),
          // Passes true rather than !isFavorite, which is still false in this closure and would
          // remove the meal again.
          onPress: ({hide}) => {
            hide();
            void saveUndo(() => set(true));
          },
        },
      });
    } else {
      Toast.show({status: 'success', title: t('dynamic_meal_plans.meals_screen.favorite_added')});
    }
  };

  // Covers the toggle but not an undo, which has its own saving state.
  return {toggleFavorite, isChanging: isSaving};
}
