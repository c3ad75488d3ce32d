/*
 * Shows the client's favorite meals in tabs, one per section. A first query loads the sections,
 * and each tab then loads its own meals in pages, but only while it is the active one. The
 * selected position lives in the tabs component, which passes the active state and a shared press
 * handler down to the lists. Both levels show the same empty state if they have nothing to list.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import type {ListRenderItemInfo} from '@shopify/flash-list';
import {useCallback, useState} from 'react';

import {
  MealsFavoritesScreen_FavoriteMealSectionsDocument,
  type MealsFavoritesScreen_FavoriteMealsQuery,
} from '@/api/operations/nutrition/MealFavorites.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useProfileSettings} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {EmptyState, NextPageRow, QueryContent} from '@/shared/screen';
import {getLoadedList} from '@/shared/widgets';
import {Stack, Tabs, YStack} from '@/ui';
import {List} from '@/ui/layout/List';

import {type OpenMeal, PlannedMealCard} from '../../meals/PlannedMealCard';
import {useFavoriteMeals} from './useFavoriteMeals';

/** One tab per group of the meal plan, and one for the recipe book. */
export function MealsFavoritesScreen() {
  const query = useQuery(MealsFavoritesScreen_FavoriteMealSectionsDocument);
  return (
    <YStack f={1} bg="$surfaceSecondary">
      <QueryContent
        errorVariant="meal"
        query={query}
        select={({me}) => getLoadedList(query, me?.profile?.favoriteMealSections)}
        module="MealsFavoritesScreen"
      >
        {sections =>
          sections.length > 0 ? <MealsFavoritesScreenTabs sections={sections} /> : <MealsFavoritesScreenEmpty />
        }
      </QueryContent>
    </YStack>
  );
}

function MealsFavoritesScreenTabs({sections}: {sections: readonly {id: string; name: string | null}[]}) {
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  // A position and not an ID, so it can point past the end if the sections change.
  const [selected, setSelected] = useState(0);
  // Keeps the index valid when there are fewer sections than before: with position 3 selected and
  // 2 sections left, the last one, 1, is shown. The result can't be negative, because the parent
  // renders the tabs only for a non-empty list.
  const index = Math.min(selected, sections.length - 1);

  // Kept stable because renderMeal in each tab depends on it, and a new function would make the
  // list render its rows again.
  const openMeal = useCallback<OpenMeal>(
    (mealId, mealGroupId, mealPlanId, existsOnActiveMealPlan) => {
      const pageOrScreen = 'MealsFavoritesScreen';
      trackEvent({feature: 'MealPlan', action: 'OpenRecipePressed', pageOrScreen, source: 'Favorites'});
      // A favorite without a meal plan opens by its meal ID alone. The group and the active-plan
      // flag are passed on only together with a plan.
      const link = mealPlanId ? {mealId, mealGroupId, mealPlanId, existsOnActiveMealPlan} : {mealId};
      navigation.navigate('MealDetailsScreen', link);
    },
    [navigation, trackEvent],
  );

  return (
    <Tabs
      index={index}
      onIndexChange={setSelected}
      routes={sections.map(({id, name}, position) => ({
        key: id,
        title: name ?? '',
        component: (
          <MealsFavoritesScreenMeals mealGroupId={id} isActiveTab={position === index} onMealPress={openMeal} />
        ),
      }))}
    />
  );
}

/**
 * Taken from the query result, so the rows follow the selected fields of the operation.
 */
type Favorite = NonNullable<
  NonNullable<NonNullable<MealsFavoritesScreen_FavoriteMealsQuery['me']>['profile']>['favoriteMeals']
>[number];

interface MealsFavoritesScreenMealsProps {
  mealGroupId: string;
  /**
   * Controls both loading and rendering. An inactive tab skips its query and renders nothing.
   */
  isActiveTab: boolean;
  onMealPress: OpenMeal;
}

function MealsFavoritesScreenMeals({mealGroupId, isActiveTab, onMealPress}: MealsFavoritesScreenMealsProps) {
  const navigation = useNavigation();
  const {hideKcalIntakeAndMacros} = useProfileSettings().profileSettings;
  // Skipping keeps the screen from loading the meals of every section at once. A tab's first page
  // is requested when the tab becomes active.
  const {query, pages} = useFavoriteMeals(mealGroupId, {skip: !isActiveTab});

  // The meal of a favorite can be null. Its row then stays empty, and the key extractor falls back
  // to the position.
  const renderMeal = useCallback(
    ({item: {meal, mealPlanId, existsOnMealPlan}}: ListRenderItemInfo<Favorite>) =>
      meal && (
        <Stack mt="$24">
          <PlannedMealCard
            meal={meal}
            mealGroupId={mealGroupId}
            mealPlanId={mealPlanId}
            existsOnActiveMealPlan={existsOnMealPlan}
            showCalories={!hideKcalIntakeAndMacros}
            onPress={onMealPress}
          />
        </Stack>
      ),
    [mealGroupId, hideKcalIntakeAndMacros, onMealPress],
  );

  // Has to come after the hooks, because React needs the same hooks in the same order on each
  // render, whether the tab is active or not.
  if (!isActiveTab) return null;
  return (
    <QueryContent
      errorVariant="meal"
      query={query}
      select={({me}) => getLoadedList(query, me?.profile?.favoriteMeals)}
      module="MealsFavoritesScreenMeals"
    >
      {favorites =>
        favorites.length === 0 ? (
          <MealsFavoritesScreenEmpty />
        ) : (
          <List
            data={favorites}
            keyExtractor={({meal}, index) => meal?.id ?? String(index)}
            renderItem={renderMeal}
            showsVerticalScrollIndicator={false}
            onEndReachedThreshold={0.3}
            // A list without height reports its end immediately.
            onEndReached={() => navigation.isFocused() && pages.loadMore()}
            ListFooterComponent={<NextPageRow {...pages} />}
            contentContainerStyle={{paddingHorizontal: 24, paddingBottom: 64}}
          />
        )
      }
    </QueryContent>
  );
}

/**
 * Used for a client without sections as well as for a single section without favorites.
 */
function MealsFavoritesScreenEmpty() {
  const {t} = useMobileTranslation({keyPrefix: 'documents'});
  return (
    <EmptyState
      illustration="RecipesIllustration"
      headline={t('no_favorited_meals_title')}
      subtitle={t('no_favorited_meals_desc')}
    />
  );
}
