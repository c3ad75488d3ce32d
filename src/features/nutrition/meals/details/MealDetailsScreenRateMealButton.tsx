/*
 * Opens the rating screen for a meal and shows the existing rating, if there is one, as a face on
 * the button.
 */
import {useNavigation} from '@react-navigation/native';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {Button} from '@/ui';

import {RatingFace} from '../mealRatings';

/**
 * The props are the route's own params, so they can be passed on unchanged.
 */
type RatingParams = ReactNavigation.RootParamList['MealRatingScreen'];

export function MealDetailsScreenRateMealButton({meal, mealPlanId}: RatingParams) {
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'dynamic_meal_plans.detailed_recipe'});
  const {trackEvent} = useAnalyticsTracker();
  // With the food diary enabled, the meal page also shows the button for logging, so this one
  // steps back to the secondary colour.
  const {isFoodDiaryEnabled} = useProfile();
  // A meal without a rating gets the text for rating, and one with a rating the text for editing.
  const text = t(meal.rating ? 'edit_rating' : 'rate_meal');

  const open = () => {
    // The event names are swapped, but existing analytics rely on them.
    const action = meal.rating ? 'RatingModalOpened' : 'RatingEditModalOpened';
    trackEvent({feature: 'MealPlan', action, pageOrScreen: 'MealPlanScreen'});
    navigation.navigate('MealRatingScreen', {meal, mealPlanId});
  };

  return (
    <Button
      text={text}
      aria-label={text}
      endComponent={meal.rating && <RatingFace rating={meal.rating.rating} size={20} />}
      colorVariant={isFoodDiaryEnabled ? 'secondary' : 'primary'}
      onPress={open}
    />
  );
}
