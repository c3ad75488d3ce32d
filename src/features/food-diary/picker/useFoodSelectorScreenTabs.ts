/*
 * Works out which tabs the food picker offers, from the user's profile and from whether there is a
 * search text. The available libraries are collected once and used twice: as one browse tab each,
 * and together as the sources of a single recipes tab in the search.
 */
import {useQuery} from '@apollo/client/react';
import {useMemo} from 'react';

import {LogFoodScreen_TabsDocument} from '@/api/operations/food-diary/LogFood.generated';
import {ProfileAppWidgetName, FoodDiaryFoodSearchInputSource as Source} from '@/api/schemaTypes.generated';
import {useProfileApp} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';

export interface FoodSelectorTab {
  label: string;
  /** Also tells analytics where a food was found. */
  id: 'recents' | Source;
  /**
   * An array is searched as one list, so a tab can cover several sources.
   */
  sources: 'recents' | Source[];
}

interface TabOptions {
  hasQuery: boolean;
  onlyIngredients: boolean;
}

export function useFoodSelectorScreenTabs({hasQuery, onlyIngredients}: TabOptions) {
  const {t} = useMobileTranslation({keyPrefix: 'food_diary.food_search_tabs'});
  const {hasWidget} = useProfileApp();
  const {data, previousData, error, refetch} = useQuery(LogFoodScreen_TabsDocument);
  // Apollo clears `data` when a request fails.
  const profile = (data ?? previousData)?.me?.profile;
  // Zero while the profile is loading or has no plans, which leaves the plan tab out. The number
  // also goes into the label's translation.
  const planCount = profile?.fitnessPackage?.mealPlans?.length ?? 0;
  const hasRecipes = hasWidget(ProfileAppWidgetName.ClientRecipes);
  const hasRecipeBook = Boolean(profile?.clientPeriod?.product?.details?.recipeBook);

  // With 2 plans, no client recipes and a recipe book, the tabs are recents, favourites, plan and
  // recipe book, and `recipeSources` holds the last three.
  const {tabs, recipeSources} = useMemo(() => {
    const recents: FoodSelectorTab = {label: t('recents'), id: 'recents', sources: 'recents'};
    if (onlyIngredients) return {tabs: [recents], recipeSources: []};
    const libraries = [
      {label: t('favourites'), source: Source.Favourites, isAvailable: true},
      {label: t('plan', {count: planCount}), source: Source.MealPlan, isAvailable: planCount > 0},
      {label: t('clientRecipes'), source: Source.ClientRecipes, isAvailable: hasRecipes},
      {label: t('recipeBook'), source: Source.RecipeBook, isAvailable: hasRecipeBook},
    ].filter(({isAvailable}) => isAvailable);
    return {
      tabs: [recents, ...libraries.map(({label, source}): FoodSelectorTab => ({label, id: source, sources: [source]}))],
      recipeSources: libraries.map(({source}) => source),
    };
  }, [t, onlyIngredients, planCount, hasRecipes, hasRecipeBook]);

  const searchTabs = useMemo((): FoodSelectorTab[] => {
    if (!hasQuery) return [];
    const ingredients = {label: t('ingredients'), id: Source.Ingredients, sources: [Source.Ingredients]};
    // The recipes tab borrows the id of its first source. Favourites are always available and come
    // first, so the id stays the same whichever other libraries there are. With `onlyIngredients`
    // the array is empty, `id` is undefined and only the ingredients tab remains.
    const [id] = recipeSources;
    return id ? [ingredients, {label: t('recipes'), id, sources: recipeSources}] : [ingredients];
  }, [t, hasQuery, recipeSources]);

  // An error is reported only when there is no profile to show, so a failed refetch leaves the
  // earlier tabs in place.
  return {
    tabs,
    searchTabs,
    tabsError: profile ? undefined : error,
    refetchTabs: refetch,
  };
}
