/*
 * Loads one logged activity by the activityId param and shows its details, stats, rating and
 * comment. QueryContent picks between the loading state, the not-found screen and Summary, which
 * receives the selected log. The same log feeds the menu, from which the client goes on to the
 * edit form or to the deletion.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';

import {
  type ActivityLogFragment as ActivityLog,
  ActivityTrackerSummaryScreen_LogDocument,
} from '@/api/operations/activities/ActivityLog.generated';
import {TrackingActivitySource, TrackingActivityType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {NotFoundScreen} from '@/shared/errors';
import {useParams} from '@/shared/navigation';
import {CenteredActivityIndicator, QueryContent, StatusBar} from '@/shared/screen';
import {ActionSheet, Stack, Text, YStack} from '@/ui';

import {ActivityTrackerBackButton} from '../../tracking/map/ActivityTrackerBackButton';
import {ActivityTrackerSummaryDetails} from './ActivityTrackerSummaryDetails';
import {ActivityTrackerSummaryRating} from './ActivityTrackerSummaryRating';
import {ActivityTrackerSummaryScreenHeader} from './ActivityTrackerSummaryScreenHeader';
import {ActivityTrackerSummaryStats} from './ActivityTrackerSummaryStats';
import {useDeleteActivity} from './useDeleteActivity';

export function ActivityTrackerSummaryScreen() {
  // Summary reads disableEditing from the same route's params, so only the log has to be passed
  // down.
  const {activityId} = useParams('ActivityTrackerSummaryScreen');
  const query = useQuery(ActivityTrackerSummaryScreen_LogDocument, {variables: {id: activityId}});
  return (
    <Stack f={1} bg="$surfacePrimary">
      <StatusBar style="dark" />
      <QueryContent
        query={query}
        select={({me}) => me?.profile?.trackingActivityLog}
        skeleton={<Loading />}
        whenMissing={<NotFoundScreen />}
        module="ActivityTrackerSummaryScreen"
      >
        {log => <Summary log={log} />}
      </QueryContent>
    </Stack>
  );
}

/**
 * Has its own back button because the navigator's header is hidden for this screen, and the one in
 * Summary appears only after the log has arrived.
 */
function Loading() {
  const navigation = useNavigation();
  return (
    <>
      <CenteredActivityIndicator size="lg" />
      <ActivityTrackerBackButton fullScreen onPress={navigation.goBack} />
    </>
  );
}

/**
 * The title is the client's own name only for a Custom log that has one. An empty or missing name
 * falls through to the translation of the type, as does a name stored with any other type.
 */
function Summary({log}: {log: ActivityLog}) {
  // The menu is the only way to edit or delete from here, so hiding it makes the page read-only.
  // Leaving out the param keeps the menu.
  const {disableEditing = false} = useParams('ActivityTrackerSummaryScreen');
  const {t} = useMobileTranslation();
  const openMenu = useMenu(log);
  // A log without a type is named and formatted as Other. The header still gets the original
  // log.type, since null leads to its fallback picture.
  const type = log.type ?? TrackingActivityType.Other;
  const {durationInSeconds, additionalStats} = log;
  return (
    <ActivityTrackerSummaryScreenHeader id={log.id} source={log.source} type={log.type}>
      <YStack p="$16" pb="$32" gap="$24">
        <YStack gap="$16">
          <ActivityTrackerSummaryDetails
            activityName={(type === TrackingActivityType.Custom && log.customActivityName) || t(`activities.${type}`)}
            durationInSeconds={durationInSeconds}
            trackedAt={log.trackedAt}
            showMenu={!disableEditing}
            onDelete={openMenu}
          />
          <ActivityTrackerSummaryStats
            type={type}
            energyInCalories={log.energyInCalories}
            distanceInMeters={log.distanceInMeters}
            durationInSeconds={durationInSeconds}
            avgPace={additionalStats?.avgPace}
            intensity={additionalStats?.intensity}
          />
        </YStack>
        <ActivityTrackerSummaryRating value={log.rating} isDisabled />
        {Boolean(log.comment) && (
          <YStack gap="$4">
            <Text variant="subtitle1Bold">{t('common.comment')}</Text>
            <Text selectable>{log.comment}</Text>
          </YStack>
        )}
      </YStack>
    </ActivityTrackerSummaryScreenHeader>
  );
}

/**
 * Hooks can't be called from a press handler, so the translation, navigation and deletion are
 * prepared on render. The returned function only opens the sheet.
 */
function useMenu(log: ActivityLog) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const navigation = useNavigation();
  const askToDelete = useDeleteActivity(log);
  // Opens the screen that also logs new activities, here with the existing log in activity. The
  // type needs its fallback because the title of that screen is built from it.
  const edit = () =>
    navigation.navigate('LogActivityScreen', {
      type: log.type ?? TrackingActivityType.Other,
      activity: log,
      customActivityName: log.customActivityName ?? '',
    });
  // Edit is offered whatever the source of the log is; only delete depends on it. Choosing delete
  // leads to a confirmation first.
  return () =>
    ActionSheet.show({
      actions: [
        {label: t('edit'), onPress: edit},
        // Workouts from the app are deleted in the workout history.
        {
          label: t('delete'),
          destructive: true,
          hidden: log.source === TrackingActivitySource.Vexia,
          onPress: askToDelete,
        },
      ],
    });
}
