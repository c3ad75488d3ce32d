import {useQuery} from '@apollo/client/react';
import {useIsFocused} from '@react-navigation/native';

import {
  ClientTabNavigatorActivitiesTabIcon_WorkoutPlansDocument,
  ClientTabNavigatorNutritionTabIcon_MealPlansDocument,
  ClientTabNavigatorYouTabIcon_NoticeDocument,
} from '@/api/operations/home/TabIcons.generated';
import {SubscriptionStatus} from '@/api/schemaTypes.generated';
import {useStorageContext} from '@/core/storage/StorageContext';
import {useBenefits, useReferrals} from '@/features/account';
import {isNotNullish, useMobileTranslation} from '@/i18n';
import {Badge, Icon, type IconName, Stack} from '@/ui';

interface TabIconProps {
  focused: boolean;
  size?: number;
}

interface TabIconDrawingProps extends TabIconProps {
  name: IconName;
  /** Something new waits behind the tab. */
  hasBadge?: boolean;
}

function TabIcon({name, focused, size, hasBadge}: TabIconDrawingProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  // The tab bar draws both looks of an icon and lets one of them show.
  const isShown = useIsFocused() === focused;
  return (
    <Stack aria-hidden={!isShown}>
      <Icon
        name={name}
        size={size}
        variant={focused ? 'filled' : 'outlined'}
        color={focused ? '$textPrimary' : '$textSecondary'}
      />
      {hasBadge && (
        <Stack position="absolute" top={0} right={-3} role="img" aria-label={t('new')}>
          <Badge colorVariant="error" />
        </Stack>
      )}
    </Stack>
  );
}

export const ClientTabNavigatorTodayTabIcon = ({focused, size}: TabIconProps) => (
  <TabIcon name="TodayIcon" focused={focused} size={size} />
);

export const ClientTabNavigatorCommunicationTabIcon = ({focused}: TabIconProps) => <TabIcon name="ChatIcon" focused={focused} />;

export function ClientTabNavigatorActivitiesTabIcon({focused}: TabIconProps) {
  const {data} = useQuery(ClientTabNavigatorActivitiesTabIcon_WorkoutPlansDocument);
  const {getHasUnreadDocuments} = useStorageContext();
  const versions = data?.me?.profile?.fitnessPackage?.workoutPlans?.map(plan => plan.latestPublishedVersion).filter(isNotNullish);
  const hasBadge = getHasUnreadDocuments(
    (versions ?? []).map(({id, publishedAt, uniquePlanVersionId}) => ({
      id,
      createdAt: publishedAt,
      latestUniquePlanVersionId: uniquePlanVersionId,
    })),
  );
  return <TabIcon name="ActivitiesIcon" focused={focused} hasBadge={hasBadge} />;
}

export function ClientTabNavigatorNutritionTabIcon({focused}: TabIconProps) {
  const {data} = useQuery(ClientTabNavigatorNutritionTabIcon_MealPlansDocument);
  const {getHasUnreadDocuments} = useStorageContext();
  const mealPlans = data?.me?.profile?.fitnessPackage?.mealPlans ?? [];
  const hasBadge = getHasUnreadDocuments(mealPlans.map(({id, publishedAt}) => ({id, createdAt: publishedAt})));
  return <TabIcon name="NutritionIcon" focused={focused} hasBadge={hasBadge} />;
}

const UNPAID: (SubscriptionStatus | null | undefined)[] = [SubscriptionStatus.PastDue, SubscriptionStatus.Unpaid];

export function ClientTabNavigatorYouTabIcon({focused, size}: TabIconProps) {
  const {data} = useQuery(ClientTabNavigatorYouTabIcon_NoticeDocument);
  const {getHasUnreadDocuments} = useStorageContext();
  const {benefits} = useBenefits();
  const {referralPrograms} = useReferrals();
  const {subscription, files, lessons} = data?.me?.profile ?? {};
  const programs = (referralPrograms ?? []).map(({vexiaReferralProgramId: id, createdAt}) => ({id: id ?? '', createdAt}));
  const hasBadge =
    UNPAID.includes(subscription?.status) ||
    Boolean(lessons?.some(lesson => !lesson.viewedAt)) ||
    getHasUnreadDocuments([...(files ?? []), ...(benefits ?? []), ...programs]);
  return <TabIcon name="ProfileSquareIcon" focused={focused} size={size} hasBadge={hasBadge} />;
}
