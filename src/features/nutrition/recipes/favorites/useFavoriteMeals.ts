import {useQuery} from '@apollo/client/react';

import {MealsFavoritesScreen_FavoriteMealsDocument} from '@/api/operations/nutrition/MealFavorites.generated';
import {usePages} from '@/shared/screen';

/** The section of the favourites that are of no meal plan. */
const RECIPE_BOOK = 'recipeBook';
const PAGE = 10;

/** The client's favourites of one section, page by page. */
export function useFavoriteMeals(sectionId: string, {skip}: {skip: boolean}) {
  const section = sectionId === RECIPE_BOOK ? {includeRecipeBook: true} : {mealGroupId: sectionId};
  const query = useQuery(MealsFavoritesScreen_FavoriteMealsDocument, {
    variables: {first: PAGE, offset: 0, ...section},
    skip,
  });
  const pages = usePages(query, {
    items: ({me}) => me?.profile?.favoriteMeals,
    next: ({length}) => length >= PAGE && {offset: length},
    pageSize: PAGE,
    first: count => ({first: count}),
  });
  return {query, pages};
}
