/*
 * Lists activity logs in the order given, with the date beside the first log of each day. The set
 * of those first logs is worked out once per list and read by every row, which then picks the
 * workout or the plain item. A press travels from the item through the row to one shared handler,
 * which chooses the screen to open. The handler is left out for users who aren't clients, and that
 * alone makes their rows unpressable.
 */
import {useNavigation} from '@react-navigation/native';
import {lightFormat} from 'date-fns';
import {memo, type ReactElement, useCallback, useMemo} from 'react';
import {FlatList, type ListRenderItem, type ViewStyle} from 'react-native';

import type {YourActivitiesScreen_ActivityHistoryFragment as ActivityHistory} from '@/api/operations/activities/ActivityHistory.generated';
import {TrackingActivitySource} from '@/api/schemaTypes.generated';
import {useUser} from '@/core/login/UserContext';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useLocale, useMobileTranslation} from '@/i18n';
import {formatDateFields} from '@/shared/formatting';
import {CenteredActivityIndicator, EmptyState} from '@/shared/screen';
import {Button, Stack, Text, XStack, YStack} from '@/ui';

import {YourActivitiesScreenActivityItem, YourActivitiesScreenWorkoutActivityItem} from './activityItems';
import {getFirstOfDay} from './getFirstOfDay';

interface ActivityFlatListProps {
  /** Displayed in this order. Undefined until loaded. */
  activities: readonly ActivityHistory[] | null | undefined;
  /** Scrolls with the list. Also shown if the list is empty. */
  header?: ReactElement;
  /** True until there is data. */
  loading: boolean;
  /**
   * Falls back to false because FlatList requires a boolean here as soon as onRefresh is set.
   */
  refreshing?: boolean;
  /**
   * Without it the list has no pull to refresh.
   */
  refetch?: () => void;
  contentContainerStyle?: ViewStyle;
  /** Passed on to the activity's screen. */
  disableEditing?: boolean;
  /**
   * Without it the empty state has no button.
   */
  emptyOnPress?: () => void;
}

/**
 * One shared array, so that the memoized values below keep their identity while there is no data.
 * A new [] on each render would recompute them every time.
 */
const NONE: readonly ActivityHistory[] = [];

/** Clients can open a log, or the workout that it belongs to. Coaches can't. */
export function YourActivitiesScreenActivityFlatList({
  activities,
  header,
  loading,
  refreshing = false,
  refetch,
  contentContainerStyle,
  disableEditing,
  emptyOnPress,
}: ActivityFlatListProps) {
  const {isClient} = useUser();
  const openLog = useOpenLog(disableEditing);
  const logs = activities ?? NONE;
  // "First" means first in list order, not earliest: if a log of 23:00 is listed before one of
  // 08:00 on the same day, the 23:00 one shows the date.
  const firstOfDay = useMemo(() => getFirstOfDay(logs), [logs]);
  // A new identity makes FlatList render its rows again, so it changes only with the values that
  // rows depend on. LogRow is memoized and then skips the rows whose own props stayed the same.
  const renderLog = useCallback<ListRenderItem<ActivityHistory>>(
    ({item}) => <LogRow log={item} showDate={firstOfDay.has(item.id)} onPress={isClient ? openLog : undefined} />,
    [firstOfDay, isClient, openLog],
  );
  // An empty list has three cases: a spinner while loading, the empty state for a loaded [], and
  // nothing if loading ended with null or undefined, as after an error.
  return (
    // Not a FlashList, which fails if the number of rows drops suddenly, as happens when switching periods.
    <FlatList
      data={logs}
      keyExtractor={({id}) => id}
      renderItem={renderLog}
      initialNumToRender={5}
      windowSize={3}
      ListHeaderComponent={header}
      ListEmptyComponent={loading ? <Loading /> : activities && <NoActivities onPress={emptyOnPress} />}
      refreshing={refreshing}
      onRefresh={refetch}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={contentContainerStyle}
    />
  );
}

/**
 * Returns the press handler for rows. It is both a dependency of renderLog and a prop of the
 * memoized LogRow, so a changing identity would render all mounted rows again.
 */
function useOpenLog(disableEditing: boolean | undefined) {
  const navigation = useNavigation();
  const {newTrainingTracker} = useCoachFeatures();
  return useLatestCallback(({id, source, externalId}: ActivityHistory) => {
    // An external id is a workout's id only if the log's source is Vexia. An import such as one
    // from Strava may have an external id as well, but must open the summary by its own id.
    if (source !== TrackingActivitySource.Vexia || !externalId) {
      navigation.navigate('ActivityTrackerSummaryScreen', {activityId: id, disableEditing});
    } else if (newTrainingTracker) {
      navigation.navigate('TrainingSessionHistoryScreen', {clientWorkoutId: externalId});
    } else {
      navigation.navigate('WorkoutHistorySessionScreen', {id: externalId});
    }
  });
}

interface LogRowProps {
  log: ActivityHistory;
  showDate: boolean;
  onPress?: (log: ActivityHistory) => void;
}

const LogRow = memo(function LogRow({log, showDate, onPress}: LogRowProps) {
  // Takes out what the items don't accept. The name and comment go to the plain item only, as a
  // workout brings its own title and comment.
  const {id: _id, externalId: _externalId, trackedAt, workoutActivity, customActivityName, comment, ...shared} = log;
  // Stays undefined without a handler, since the card takes any function to mean that it can be
  // pressed.
  const open = onPress && (() => onPress(log));
  return (
    <XStack pr="$16" pb="$12">
      <Stack w="$64" pt="$12">
        {showDate && trackedAt && <YourActivitiesScreenActivityItemDate trackedAt={trackedAt} />}
      </Stack>
      {workoutActivity ? (
        <YourActivitiesScreenWorkoutActivityItem {...shared} workoutActivity={workoutActivity} onPress={open} />
      ) : (
        <YourActivitiesScreenActivityItem
          {...shared}
          customActivityName={customActivityName}
          comment={comment}
          onPress={open}
        />
      )}
    </XStack>
  );
});

/**
 * Gets a valid date only, because getFirstOfDay skips missing and invalid ones. lightFormat would
 * throw on an invalid date.
 */
function YourActivitiesScreenActivityItemDate({trackedAt}: {trackedAt: string}) {
  const locale = useLocale();
  // Some locales abbreviate months with a dot, so "Jan." becomes "JAN". Upper case follows the
  // locale too, as in Turkish, where i becomes İ.
  const month = formatDateFields(trackedAt, {month: 'short'}, locale).replace('.', '');
  return (
    <YStack ai="center" accessible>
      <Text variant="caption1" color="$textSecondary">
        {month.toLocaleUpperCase(locale)}
      </Text>
      <Text variant="title2">{lightFormat(trackedAt, 'dd')}</Text>
    </YStack>
  );
}

const Loading = () => (
  <Stack py="$32">
    <CenteredActivityIndicator />
  </Stack>
);

function NoActivities({onPress}: {onPress?: () => void}) {
  const {t} = useMobileTranslation();
  return (
    <YStack py="$32" gap="$24" ai="center">
      <EmptyState
        illustration="ShoesIllustration"
        headline={t('activity_tracker.no_activities_yet')}
        subtitle={t('activity_tracker.add_or_track_activities')}
      />
      {onPress && <Button text={t('activity_overview.add_activity')} onPress={onPress} />}
    </YStack>
  );
}
