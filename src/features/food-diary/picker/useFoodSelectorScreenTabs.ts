import {useQuery} from '@apollo/client/react';
import {useMemo} from 'react';

import {LogFoodScreen_TabsDocument} from '@/api/operations/food-diary/LogFood.generated';
import {FoodDiaryFoodSearchInputSource as Source, ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {useProfileApp} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';

export interface FoodSelectorTab {
  label: string;
  /** What is picked here counts as found there. */
  place: 'recents' | Source;
  sources: 'recents' | Source[];
}

interface TabOptions {
  hasQuery: boolean;
  onlyIngredients: boolean;
}

/** The lists in which this client can look for food: those to browse, and those of a search. */
export function useFoodSelectorScreenTabs({hasQuery, onlyIngredients}: TabOptions) {
  const {t} = useMobileTranslation({keyPrefix: 'food_diary.food_search_tabs'});
  const {hasWidget} = useProfileApp();
  const {data, previousData, error, refetch} = useQuery(LogFoodScreen_TabsDocument);
  // A failed request takes the data from the result.
  const profile = (data ?? previousData)?.me?.profile;
  const planCount = profile?.fitnessPackage?.mealPlans?.length ?? 0;
  const hasRecipes = hasWidget(ProfileAppWidgetName.ClientRecipes);
  const hasRecipeBook = Boolean(profile?.clientPeriod?.product?.details?.recipeBook);

  const {tabs, recipeSources} = useMemo(() => {
    const recents: FoodSelectorTab = {label: t('recents'), place: 'recents', sources: 'recents'};
    if (onlyIngredients) return {tabs: [recents], recipeSources: []};
    const libraries = [
      {label: t('favourites'), source: Source.Favourites, isOffered: true},
      {label: t('plan', {count: planCount}), source: Source.MealPlan, isOffered: planCount > 0},
      {label: t('clientRecipes'), source: Source.ClientRecipes, isOffered: hasRecipes},
      {label: t('recipeBook'), source: Source.RecipeBook, isOffered: hasRecipeBook},
    ].filter(({isOffered}) => isOffered);
    return {
      tabs: [
        recents,
        ...libraries.map(({label, source}): FoodSelectorTab => ({label, place: source, sources: [source]})),
      ],
      recipeSources: libraries.map(({source}) => source),
    };
  }, [t, onlyIngredients, planCount, hasRecipes, hasRecipeBook]);

  const searchTabs = useMemo((): FoodSelectorTab[] => {
    if (!hasQuery) return [];
    const ingredients = {label: t('ingredients'), place: Source.Ingredients, sources: [Source.Ingredients]};
    const [place] = recipeSources;
    return place ? [ingredients, {label: t('recipes'), place, sources: recipeSources}] : [ingredients];
  }, [t, hasQuery, recipeSources]);

  return {
    tabs,
    searchTabs,
    tabsError: profile ? undefined : error,
    refetchTabs: refetch,
  };
}
