/*
 * Shows the client's meal plans as a carousel of cards, each with its age and a badge while it is
 * unread. The read status in storage decides where a press leads: an unread plan is marked as read
 * and opens its introduction, a read one opens its meals directly.
 */
import {useQuery} from '@apollo/client/react';
import {StackActions, useNavigation} from '@react-navigation/native';
import {min} from 'date-fns';

import {
  MealPlanWidget_MealPlansDocument,
  type MealPlanWidget_MealPlansQuery,
} from '@/api/operations/nutrition/MealPlan.generated';
import {useNow} from '@/core/react/today';
import {createDocumentKey, useStorageContext} from '@/core/storage/StorageContext';
import {formatDistance, useLocale, useMobileTranslation} from '@/i18n';
import {ImageCardCarousel} from '@/shared/media';
import {mealPlansVariables} from '@/shared/nutrition/mealPlansVariables';
import {FailedWidget, hasLoadFailed} from '@/shared/widgets';
import {ImageCard} from '@/ui';

export function MealPlanWidget() {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const query = useQuery(MealPlanWidget_MealPlansDocument, {variables: mealPlansVariables});
  const mealPlans = query.data?.me?.profile?.fitnessPackage?.mealPlans;
  // Checked before the length, because a failed load can leave the list missing too and would then
  // render nothing.
  if (hasLoadFailed(query, mealPlans)) return <FailedWidget header={t('personalised_plans')} query={query} />;
  if (!mealPlans?.length) return null;
  return (
    <ImageCardCarousel title={t('personalised_plans')} cardSize="lg" mx={16}>
      {mealPlans.map(plan => (
        <MealPlanCard key={plan.id} {...plan} />
      ))}
    </ImageCardCarousel>
  );
}

/**
 * The type of one plan, derived from the query so that it follows changes to the selected fields.
 */
type MealPlan = NonNullable<
  NonNullable<NonNullable<NonNullable<MealPlanWidget_MealPlansQuery['me']>['profile']>['fitnessPackage']>['mealPlans']
>[number];

function MealPlanCard({id: mealPlanId, name, publishedAt, image}: MealPlan) {
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const locale = useLocale();
  const now = useNow();
  const {getDocumentReadStatus, markDocumentAsRead} = useStorageContext();
  // A republished plan counts as new.
  const documentKey = createDocumentKey({id: mealPlanId, createdAt: publishedAt});
  // Drives both the badge and the destination of a press, so the two agree.
  const isRead = getDocumentReadStatus(documentKey);

  const open = () => {
    if (isRead) {
      navigation.navigate('MealsScreen', {mealPlanId});
      return;
    }
    markDocumentAsRead(documentKey);
    // The introduction gets a callback in its params and leaves it to that screen when to move on
    // to the meals.
    navigation.navigate('MealPlanIntroScreen', {
      mealPlanId,
      name: name ?? '',
      // Replaces the introduction, so that "Back" returns here.
      navigateToMealPlan: () => navigation.dispatch(StackActions.replace('MealsScreen', {mealPlanId})),
    });
  };

  // `min` caps the publishing time at `now`, which may lag behind it: a plan published at 10:05
  // while `now` is 10:00 counts as updated just now, not in the future.
  return (
    <ImageCard
      size="lg"
      title={name ?? ''}
      subtitle={
        publishedAt ? t('updated_x_ago', {updatedAt: formatDistance(locale, min([publishedAt, now]), now)}) : undefined
      }
      imageSource={image?.thumbnailPath}
      badge={isRead ? undefined : t('new').toUpperCase()}
      onPress={open}
    />
  );
}
