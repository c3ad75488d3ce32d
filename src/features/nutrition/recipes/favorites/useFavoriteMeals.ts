/*
 * Loads the favourite meals of one section, which is either a meal group or the recipe book, and
 * returns the query together with its paging.
 */
import {useQuery} from '@apollo/client/react';

import {MealsFavoritesScreen_FavoriteMealsDocument} from '@/api/operations/nutrition/MealFavorites.generated';
import {usePages} from '@/shared/screen';

/** The ID of the section for favourites from the recipe book. */
const RECIPE_BOOK_SECTION = 'recipeBook';
const PAGE_SIZE = 10;

export function useFavoriteMeals(sectionId: string, {skip}: {skip: boolean}) {
  const section = sectionId === RECIPE_BOOK_SECTION ? {includeRecipeBook: true} : {mealGroupId: sectionId};
  const query = useQuery(MealsFavoritesScreen_FavoriteMealsDocument, {
    variables: {first: PAGE_SIZE, offset: 0, ...section},
    skip,
  });
  const pages = usePages(query, {
    items: ({me}) => me?.profile?.favoriteMeals,
    // With 10 items the next page starts at offset 10. With 7 there is none, because the first
    // page wasn't full.
    next: ({length}) => length >= PAGE_SIZE && {offset: length},
    pageSize: PAGE_SIZE,
    first: count => ({first: count}),
  });
  return {query, pages};
}
