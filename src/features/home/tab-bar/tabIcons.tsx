/*
 * Draws the icons of four client tabs and decides when three of them carry a badge. Each of these
 * three combines its own query with the locally stored read state and with the widgets enabled in
 * the client's profile. A badge about content requires the matching widget, so that it doesn't
 * point to something the client can't open; an unpaid subscription is the exception. Today's icon
 * has no badge.
 */
import {useQuery} from '@apollo/client/react';

import {
  ClientTabNavigatorActivitiesTabIcon_WorkoutPlansDocument,
  ClientTabNavigatorNutritionTabIcon_MealPlansDocument,
  ClientTabNavigatorYouTabIcon_NoticeDocument,
} from '@/api/operations/home/TabIcons.generated';
import {ProfileAppWidgetName, SubscriptionStatus} from '@/api/schemaTypes.generated';
import {useProfileApp} from '@/core/profile/useProfile';
import {useStorageContext} from '@/core/storage/StorageContext';
import {useLessons} from '@/features/lessons';
import {isNotNullish} from '@/i18n';
import {useAutoRefetchQuery} from '@/shared/navigation';
import {TabIcon, type TabIconProps} from '@/shared/navigation/tabs';

import {useHasNewOffers} from '../you/benefits/useHasNewOffers';

export const ClientTabNavigatorTodayTabIcon = ({focused}: TabIconProps) => (
  <TabIcon name="TodayIcon" focused={focused} />
);

export function ClientTabNavigatorActivitiesTabIcon({focused}: TabIconProps) {
  const {data} = useQuery(ClientTabNavigatorActivitiesTabIcon_WorkoutPlansDocument);
  const {getHasUnreadDocuments} = useStorageContext();
  const {hasWidget} = useProfileApp();
  // Undefined until the query has data. Plans without a published version are dropped, so a plan
  // that is still a draft can't cause a badge.
  const versions = data?.me?.profile?.fitnessPackage?.workoutPlans
    ?.map(plan => plan.latestPublishedVersion)
    .filter(isNotNullish);
  // The fields are renamed to the shape that the unread check takes: the publication date stands
  // in for the creation date, so the check works with when a version was published.
  const hasNewPlan = getHasUnreadDocuments(
    (versions ?? []).map(({id, publishedAt, uniquePlanVersionId}) => ({
      id,
      createdAt: publishedAt,
      latestUniquePlanVersionId: uniquePlanVersionId,
    })),
  );
  const hasBadge = hasNewPlan && hasWidget(ProfileAppWidgetName.WorkoutPlan);
  return <TabIcon name="ActivitiesIcon" focused={focused} hasBadge={hasBadge} />;
}

export function ClientTabNavigatorNutritionTabIcon({focused}: TabIconProps) {
  const {data} = useQuery(ClientTabNavigatorNutritionTabIcon_MealPlansDocument);
  const {getHasUnreadDocuments} = useStorageContext();
  const {hasWidget} = useProfileApp();
  // While loading, or without a package, the list is empty and is passed on as such.
  const mealPlans = data?.me?.profile?.fitnessPackage?.mealPlans ?? [];
  const hasNewPlan = getHasUnreadDocuments(mealPlans.map(({id, publishedAt}) => ({id, createdAt: publishedAt})));
  const hasBadge = hasNewPlan && hasWidget(ProfileAppWidgetName.MealPlan);
  return <TabIcon name="NutritionIcon" focused={focused} hasBadge={hasBadge} />;
}

/**
 * The wide element type lets `includes` take a status that is null or not loaded yet; neither is
 * in the list, so neither sets the badge.
 */
const UNPAID: (SubscriptionStatus | null | undefined)[] = [SubscriptionStatus.PastDue, SubscriptionStatus.Unpaid];

export function ClientTabNavigatorYouTabIcon({focused}: TabIconProps) {
  // Includes the ids of all lessons. A new one is incomplete in the cache, so `useLessons` refetches the list.
  const {data} = useAutoRefetchQuery(ClientTabNavigatorYouTabIcon_NoticeDocument);
  const {getHasUnreadDocuments} = useStorageContext();
  const hasNewOffers = useHasNewOffers();
  const {hasWidget} = useProfileApp();
  const hasLibrary = hasWidget(ProfileAppWidgetName.LibraryTab);
  // Without the library tab the lessons would not affect the badge, so they aren't requested.
  const {lessons} = useLessons({skip: !hasLibrary});
  const {subscription, files} = data?.me?.profile ?? {};

  const mustPay = UNPAID.includes(subscription?.status);
  // Either a lesson that was never viewed or an unread file is enough. Lessons that haven't loaded
  // count as none.
  const hasNewReading = Boolean(lessons?.some(lesson => !lesson.viewedAt)) || getHasUnreadDocuments(files ?? []);
  // A past-due subscription sets the badge whatever tabs are enabled. An unread file sets it only
  // together with the library tab, and a new offer only together with the benefits tab.
  const hasBadge =
    mustPay || (hasNewReading && hasLibrary) || (hasNewOffers && hasWidget(ProfileAppWidgetName.BenefitsTab));
  return <TabIcon name="ProfileSquareIcon" focused={focused} hasBadge={hasBadge} />;
}
