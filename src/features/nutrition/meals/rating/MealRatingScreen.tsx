/*
 * Lets the client rate a meal and pick reasons for the rating. The form starts with the rating
 * that the meal already has and keeps its changes in local state until they are submitted.
 * Submitting sends the mutation, then copies the rating to the cached versions of the meal, then
 * tracks the event. `useRatingHeader` sets up the header and tracks when the client leaves with
 * its button.
 */
import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useLayoutEffect, useState} from 'react';

import {CreateMealRatingDocument} from '@/api/operations/nutrition/MealDetails.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {useSaveAndClose} from '@/shared/form';
import {useHeaderButton, useParams} from '@/shared/navigation';
import {RatingCard, RatingCardLabel} from '@/shared/rating';
import {StatusBar} from '@/shared/screen';
import {Button, ScrollView, Tag, useTheme, XStack, YStack} from '@/ui';

import {getRatings} from '../mealRatings';
import {ImageBanner} from './ImageBanner';
import {updateMealRating} from './updateMealRating';

/**
 * In display order. Each name is sent to the backend and also completes a translation key, so a
 * new one needs a text too.
 */
const mealRatingReasons = ['taste', 'clarity', 'time', 'fulness', 'other'] as const;

export function MealRatingScreen() {
  const {meal, mealPlanId} = useParams('MealRatingScreen');
  const client = useApolloClient();
  const {t} = useMobileTranslation({keyPrefix: 'dynamic_meal_plans.rate_recipe'});
  const {trackEvent} = useAnalyticsTracker();
  const {profileId} = useProfile();
  const {isSaving, save} = useSaveAndClose({module: 'MealRatingScreen', itemKey: meal.id});
  // Null means "not rated". Compare with null and don't test for truthiness, because 0 is a valid
  // rating.
  const [rating, setRating] = useState(meal.rating?.rating ?? null);
  // Kept apart from the rating, so the reasons survive when another rating is chosen.
  const [reasons, setReasons] = useState<readonly string[]>(meal.rating?.reasons ?? []);
  useRatingHeader();

  // Keeps the order of selection: a reason that is deselected and selected again moves to the end,
  // so taste, time becomes time, taste.
  const toggleReason = (reason: string) =>
    setReasons(reasons.includes(reason) ? reasons.filter(one => one !== reason) : [...reasons, reason]);

  const submit = () => {
    // The button is disabled in this case too. The check also narrows the type to a number for the
    // input.
    if (rating === null) return;
    const input = {profileId, mealId: meal.id, rating, reasons: [...reasons], mealPlanId};
    void save(async () => {
      const {data} = await client.mutate({
        mutation: CreateMealRatingDocument,
        variables: {input, profileId},
        // Idempotent: it replaces the client's earlier rating.
        context: {canRetry: true},
      });
      const rated = data?.rateMeal?.meal;
      // A response can arrive without a meal. Throwing here rejects the function given to `save`
      // before the cache is changed or the event is tracked.
      if (!rated) throw new Error('The meal was not rated');
      // Uses the meal from the response, because the cache update needs the ID of the stored
      // rating.
      updateMealRating(client.cache, rated);
      // Comes last, so a failed mutation isn't counted as a submitted rating.
      trackEvent({
        feature: 'MealPlan',
        action: 'RatingSubmitted',
        pageOrScreen: 'MealPlanScreen',
        mealRating: rated.rating?.rating,
      });
    });
  };

  // While saving, the banner and the card ignore touches, so the form can't drift from what was
  // sent. The reasons appear once there is a rating, including 0.
  return (
    <ScrollView
      f={1}
      bg="$surfaceTertiary"
      contentContainerStyle={{fg: 1, pt: '$32', px: '$16', pb: '$32', gap: '$32'}}
    >
      <StatusBar style="dark" />
      <YStack f={1} pointerEvents={isSaving ? 'none' : 'auto'}>
        <ImageBanner title={t('rate_this_recipe')} subtitle={meal.name ?? ''} imagePath={meal.image?.thumbnailPath} />
        <RatingCard
          bg="$white"
          label={t('how_was_the_recipe')}
          options={getRatings(key => t(key as 'meal_ratings.good'))}
          value={rating}
          onValueChange={setRating}
          // There is no text for "not rated".
          isOptionTextDisabled={rating === null}
        >
          {rating !== null && (
            <YStack ai="center" gap="$16">
              <RatingCardLabel>{t('tell_us_why')}</RatingCardLabel>
              <XStack flexWrap="wrap" jc="center" gap="$8">
                {mealRatingReasons.map(reason => (
                  <Tag
                    key={reason}
                    text={t(`meal_rating_reasons.${reason}`)}
                    selected={reasons.includes(reason)}
                    onPress={() => toggleReason(reason)}
                  />
                ))}
              </XStack>
            </YStack>
          )}
        </RatingCard>
      </YStack>
      <Button text={t('save_rating')} disabled={rating === null} loading={isSaving} onPress={submit} />
    </ScrollView>
  );
}

/**
 * Gives the header the screen's background colour and no shadow, so both look like one surface.
 * Its back button tracks the dismissal before it navigates.
 */
function useRatingHeader() {
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {surfaceTertiary} = useTheme().color;
  const leave = () => {
    trackEvent({feature: 'MealPlan', action: 'RatingDismissed', pageOrScreen: 'MealPlanScreen'});
    navigation.goBack();
  };
  useHeaderButton('left', {icon: 'ChevronLeftIcon', label: 'back', onPress: leave});
  // A layout effect runs before the screen is painted, so the header doesn't first appear in its
  // default colour.
  useLayoutEffect(() => {
    // `val` is the plain colour behind the theme token, which the navigation header needs.
    navigation.setOptions({headerStyle: {backgroundColor: surfaceTertiary.val}, headerShadowVisible: false});
  }, [navigation, surfaceTertiary]);
}
