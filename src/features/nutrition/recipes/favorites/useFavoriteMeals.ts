import {NetworkStatus} from '@apollo/client';
import {useQuery} from '@apollo/client/react';

import {
  MealsFavoritesScreen_FavoriteMealsDocument,
  type MealsFavoritesScreen_FavoriteMealsQuery as FavoriteMeals,
} from '@/api/operations/nutrition/MealFavorites.generated';

/** The section of the favourites that are of no meal plan. */
const RECIPE_BOOK = 'recipeBook';
const PAGE = 10;

/** The first page with a later one behind it. A favourite that has moved between them stands where it was. */
export function addPage(before: FavoriteMeals, page: FavoriteMeals | undefined): FavoriteMeals {
  const known = before.me?.profile?.favoriteMeals;
  const added = page?.me?.profile?.favoriteMeals;
  if (!before.me?.profile || !known || !added) return before;
  const knownIds = new Set(known.map(({meal}) => meal?.id));
  const favoriteMeals = [...known, ...added.filter(({meal}) => !knownIds.has(meal?.id))];
  return {...before, me: {...before.me, profile: {...before.me.profile, favoriteMeals}}};
}

/** The client's favourites of one section, page by page. */
export function useFavoriteMeals(sectionId: string, {skip}: {skip: boolean}) {
  const section = sectionId === RECIPE_BOOK ? {includeRecipeBook: true} : {mealGroupId: sectionId};
  const query = useQuery(MealsFavoritesScreen_FavoriteMealsDocument, {
    variables: {first: PAGE, offset: 0, ...section},
    skip,
  });
  const {networkStatus, fetchMore} = query;
  const meals = query.data?.me?.profile?.favoriteMeals ?? [];

  const loadMore = async () => {
    if (networkStatus !== NetworkStatus.ready || meals.length < PAGE) return;
    await fetchMore({
      variables: {offset: meals.length},
      updateQuery: (before, {fetchMoreResult}) => addPage(before as FavoriteMeals, fetchMoreResult),
    });
  };
  return {query, meals, loadMore, loadingMore: networkStatus === NetworkStatus.fetchMore};
}
