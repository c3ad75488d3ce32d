/*
 * Renders the page's two header actions: planning the meal as a task and marking it as a
 * favourite. Both combine the loaded meal's id with the group and plan ids from the route, which
 * are undefined for a meal opened without a plan.
 */
import {useNavigation} from '@react-navigation/native';

import type {MealDetailsScreen_MealFragment} from '@/api/operations/nutrition/MealDetails.generated';
import {ClientPlannerTaskCategory} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {useParams} from '@/shared/navigation';
import {IconButton} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';
import {MaterialCommunityIcon} from '@/ui/legacy';

import {useFavoriteMeal} from './useFavoriteMeal';

export function MealDetailsScreenHeaderButtons({meal}: {meal: MealDetailsScreen_MealFragment}) {
  const {mealGroupId, mealPlanId} = useParams('MealDetailsScreen');
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const navigation = useNavigation();
  // Null and undefined count as not being a favourite. The value comes from the loaded meal and
  // not from local state, so the heart, `aria-pressed` and the hook share one source.
  const isFavorite = meal.favourited === true;
  const {toggleFavorite, isChanging} = useFavoriteMeal({mealId: meal.id, mealGroupId, mealPlanId, isFavorite});

  // Passes the ids in `details` instead of the whole meal, so the task refers to the meal within
  // its plan.
  const plan = () => {
    trackEvent({feature: 'Planner', action: 'TaskFormOpened', pageOrScreen: 'MealDetailsScreen', source: 'Meals'});
    navigation.navigate('PlannerTaskCreateScreen', {
      mode: 'create',
      category: ClientPlannerTaskCategory.Meal,
      title: meal.name,
      details: {mealId: meal.id, mealGroupId, mealPlanId},
    });
  };

  return (
    <>
      <IconButton
        variant="contained"
        icon="ScheduleIcon"
        hitSlop={20}
        onPress={plan}
        {...getAccessibilityProps('button', 'schedule')}
      />
      <IconButton
        variant="contained"
        hitSlop={20}
        icon={
          <MaterialCommunityIcon
            name={isFavorite ? 'heart' : 'heart-outline'}
            size="22px"
            color={isFavorite ? 'red.700' : undefined}
          />
        }
        loading={isChanging}
        aria-label={t('dynamic_meal_plans.meal_group_overview.favorite')}
        aria-pressed={isFavorite}
        onPress={() => void toggleFavorite()}
      />
    </>
  );
}
