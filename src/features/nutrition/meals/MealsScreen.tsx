/*
 * Shows a meal plan with one tab per meal group, each a list of meal cards. The screen owns the
 * query, the selected tab and the callbacks, and hands these down to memoised pages, so the
 * callbacks have to stay stable. Coming back to the foreground reloads the plan, as does the
 * button of an empty group. The header stays in place while the content below it loads or fails.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import type {ListRenderItem} from '@shopify/flash-list';
import {memo, useCallback, useState} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import type {PlannedMealFragment} from '@/api/operations/nutrition/MealCard.generated';
import {MealsScreen_MealPlanDocument} from '@/api/operations/nutrition/MealPlan.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useProfileSettings} from '@/core/profile/useProfile';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {useMobileTranslation} from '@/i18n';
import {NotFoundScreen} from '@/shared/errors';
import {useParams} from '@/shared/navigation';
import {QueryContent, StatusBar} from '@/shared/screen';
import {hasLoadFailed} from '@/shared/widgets';
import {IconButton, Stack, Tabs, Text, XStack, YStack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';
import {List} from '@/ui/layout/List';

import {getRoutes, type MealGroup} from './mealGroups';
import {MealScreenEmptyState} from './MealScreenEmptyState';
import {type OpenMeal, PlannedMealCard} from './PlannedMealCard';

export function MealsScreen() {
  const {mealPlanId} = useParams('MealsScreen');
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {profileSettings} = useProfileSettings();
  // Kept here rather than below `QueryContent`, so the selected tab survives when the content is
  // replaced for a while.
  const [index, setIndex] = useState(0);

  const query = useQuery(MealsScreen_MealPlanDocument, {variables: {mealPlanId}});
  const {refetch} = query;
  // The catch keeps a failed reload from becoming an unhandled rejection. `useCallback` matters
  // because the function is also a prop of the memoised pages.
  const refresh = useCallback(() => void refetch().catch(() => undefined), [refetch]);
  useAppStateEffect({onForeground: refresh});

  // Stable for as long as the plan is the same, which lets the memoised pages and cards skip
  // re-renders. It takes the plan's id from the route and ignores the further arguments that
  // `OpenMeal` allows.
  const openMeal = useCallback<OpenMeal>(
    (mealId, mealGroupId) => {
      trackEvent({feature: 'MealPlan', action: 'OpenRecipePressed', pageOrScreen: 'MealsScreen', source: 'MealPlan'});
      navigation.navigate('MealDetailsScreen', {mealId, mealGroupId, mealPlanId});
    },
    [mealPlanId, navigation, trackEvent],
  );

  const mealPlan = query.data?.loadPublishedMealPlanForClient;
  // Undefined until the plan has loaded, which disables the info button in the header.
  const openInfo = mealPlan
    ? () => navigation.navigate('MealPlanIntroScreen', {mealPlanId: mealPlan.id, name: mealPlan.name ?? ''})
    : undefined;

  // A plan can arrive without its groups. `select` then gives undefined, so that no empty tabs
  // appear, and `whenMissing` is undefined as well, so that the plan isn't reported as not found.
  // Only when there is no plan at all does `NotFoundScreen` come into play.
  return (
    <YStack f={1} bg="$surfaceSecondary">
      <Header onOpenInfo={openInfo} />
      <QueryContent
        errorVariant="meal"
        query={query}
        select={() => (hasLoadFailed(query, mealPlan?.mealGroups) ? undefined : mealPlan)}
        whenMissing={mealPlan ? undefined : <NotFoundScreen />}
        module="MealsScreen"
      >
        {({id, ...groups}) => (
          <Tabs
            index={index}
            onIndexChange={setIndex}
            routes={getRoutes(groups).map(({mealGroup, ...route}) => ({
              ...route,
              component: (
                <MealGroupPage
                  mealGroup={mealGroup}
                  mealPlanId={id}
                  showCalories={!profileSettings.hideKcalIntakeAndMacros}
                  onOpenMeal={openMeal}
                  onRefresh={refresh}
                />
              ),
            }))}
          />
        )}
      </QueryContent>
    </YStack>
  );
}

/**
 * The minimum height includes the padding: with an inset of 47 the header is at least 95 high,
 * which leaves 48 for the buttons and title.
 */
function Header({onOpenInfo}: {onOpenInfo?: () => void}) {
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'dynamic_meal_plans.meals_screen'});
  const {top} = useSafeAreaInsets();
  return (
    <XStack pt={top} px="$8" minHeight={top + 48} ai="center" jc="space-between">
      <StatusBar style="dark" />
      <IconButton
        icon="ChevronLeftIcon"
        onPress={() => navigation.goBack()}
        {...getAccessibilityProps('button', 'back')}
      />
      <Text variant="headline" accessibilityRole="header">
        {t('your_meals')}
      </Text>
      <IconButton
        icon="InfoIcon"
        disabled={!onOpenInfo}
        onPress={onOpenInfo}
        {...getAccessibilityProps('button', 'info')}
      />
    </XStack>
  );
}

interface MealGroupPageProps {
  mealGroup: MealGroup;
  mealPlanId: string;
  showCalories: boolean;
  onOpenMeal: OpenMeal;
  onRefresh: () => void;
}

/**
 * Selecting a tab re-renders the whole screen; `memo` spares the pages whose props are unchanged.
 */
const MealGroupPage = memo(function MealGroupPage({
  mealGroup: {id: mealGroupId, meals},
  mealPlanId,
  showCalories,
  onOpenMeal,
  onRefresh,
}: MealGroupPageProps) {
  const {bottom} = useSafeAreaInsets();
  // A new function here would make the list render its visible rows again, so it changes only with
  // the values it reads.
  const renderMeal = useCallback<ListRenderItem<PlannedMealFragment>>(
    ({item}) => (
      <PlannedMealCard
        meal={item}
        mealGroupId={mealGroupId}
        mealPlanId={mealPlanId}
        showCalories={showCalories}
        onPress={onOpenMeal}
      />
    ),
    [mealGroupId, mealPlanId, showCalories, onOpenMeal],
  );
  // Must stay below the hooks, as React needs them to run in the same order whether or not the
  // group has meals.
  if (!meals?.length) return <MealScreenEmptyState onPressRefetch={onRefresh} />;
  return (
    <List
      data={meals}
      // A group may contain a meal twice.
      keyExtractor={({id}, index) => `${id} ${index}`}
      renderItem={renderMeal}
      ItemSeparatorComponent={Gap}
      // Render ahead: a fling passes a card in a tenth of a second.
      drawDistance={500}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{paddingHorizontal: 16, paddingTop: 8, paddingBottom: bottom + 24}}
    />
  );
});

/**
 * Defined outside the page to keep its identity. Created inline, it would be a new component type
 * on every render, and the separators would be remounted.
 */
const Gap = () => <Stack h={24} />;
