/*
 * Shows one activity's history with a chart, key figures and goals above it. The screen only takes
 * the activity type from the route and leaves the choice of period to PeriodTabs, which renders
 * ActivityPeriod with a period and its range. ActivityPeriod loads the details of that range once
 * and shares them between the list, the header above it and the menu for GPS activities. The goal
 * card, the empty list and the plus button all open the same activity sheet, through a ref that is
 * also handed to useActivityBottomSheet.
 */
import {memo, useCallback, useRef, useState} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {TrackingActivityType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import type {UncontrolledActionSheetHandle} from '@/shared/action-sheet';
import {RetryAlert} from '@/shared/errors';
import {useHeaderButton, useParams} from '@/shared/navigation';
import {Period} from '@/shared/periods';
import {
  ACTIVITIES_WITH_DISTANCE,
  isGPSTrackingActivity,
  isSupportedTrackingActivity,
} from '@/shared/tracking/trackableActivities';
import {Card, Separator, YStack} from '@/ui';

import {GoalStreak} from '../goals/GoalStreakWidget';
import {TrackingGoalItem} from '../goals/TrackingGoalItem';
import {DistanceChart, DurationChart} from './chart/ActivityChart';
import {YourActivitiesScreenActivityFlatList} from './list/YourActivitiesScreenActivityFlatList';
import {getOverviewGoals} from './overviewGoals';
import {PeriodTabs, type SelectedPeriod} from './PeriodTabs';
import {ActivityActionSheet} from './sheets/ActivityActionSheet';
import {ActivityBottomSheet} from './sheets/ActivityBottomSheet';
import {FreeFormTrackerSheet} from './sheets/FreeFormTrackerSheet';
import {useActivityBottomSheet} from './sheets/useActivityBottomSheet';
import {ActivityOverviewKPIs, DistanceActivityOverviewKPIs, WorkoutActivityOverviewKPIs} from './stats/activityStats';
import {useActivityDetails} from './useActivityDetails';

const pageOrScreen = 'ActivityOverviewScreen';

export function ActivityOverviewActivityScreen() {
  // Read again in ActivityPeriod, because PeriodTabs passes its page nothing but a period and a
  // range.
  const {activityType} = useParams('ActivityOverviewActivityScreen');
  return (
    <YStack f={1} bg="$surfacePrimary">
      <PeriodTabs analytics={{pageOrScreen, activityType}} Page={ActivityPeriod} />
    </YStack>
  );
}

/**
 * Memoized as PeriodTabs requires: while a newly chosen period is still deferred, the props are
 * unchanged and this whole subtree is skipped. It is defined at module level because a component
 * created during render would be remounted each time and lose its state.
 */
const ActivityPeriod = memo(function ActivityPeriod({period, range}: SelectedPeriod) {
  const {activityType} = useParams('ActivityOverviewActivityScreen');
  const {bottom} = useSafeAreaInsets();
  const {trackEvent} = useAnalyticsTracker();
  const details = useActivityDetails(activityType, range);
  const [isMenuOpen, setIsMenuOpen] = useState(false);

  // Both refs go to useActivityBottomSheet as well as to the sheets rendered below, so the
  // handlers it returns act on these same two sheets.
  const activitySheet = useRef<UncontrolledActionSheetHandle>(null);
  const newWorkoutSheet = useRef<UncontrolledActionSheetHandle>(null);
  const {closeNewWorkoutSheet, handleLogFitnessWorkoutPress} = useActivityBottomSheet({
    allActivitiesSheetRef: activitySheet,
    newWorkoutSheetRef: newWorkoutSheet,
  });

  // Keeps its identity across renders, since it is a prop of the memoized PeriodDetails. Reading
  // the ref only when called makes the empty dependency list correct.
  const openActivitySheet = useCallback(() => activitySheet.current?.expand(), []);
  // Used where logging starts from a button, with the source telling the header from the empty
  // list. Pressing the goal card calls openActivitySheet directly and so sends no LoggingStarted
  // event.
  const startLogging = useLatestCallback((source: string) => {
    trackEvent({feature: 'ActivityOverview', action: 'LoggingStarted', pageOrScreen, activityType, source});
    openActivitySheet();
  });
  const {t} = useMobileTranslation();
  // Decides two things that belong together: whether the header button opens the menu, and whether
  // the ActivityActionSheet that isMenuOpen controls is rendered at all.
  const isGPSActivity = isGPSTrackingActivity(activityType);
  // GPS activities have a menu, others a plus button. Activities that only health services can log have neither.
  useHeaderButton(
    'right',
    isSupportedTrackingActivity(activityType) &&
      (isGPSActivity
        ? {icon: 'MoreIcon', label: t('goals.goal_actions'), onPress: () => setIsMenuOpen(true)}
        : {
            icon: 'PlusIcon',
            label: t('activity_overview.add_activity'),
            onPress: () => startLogging('NavigationHeader'),
          }),
  );

  // The sheets are siblings of the list, not part of its header, so they stay mounted while the
  // list scrolls or its contents change. The menu is given the first goal without an end, or
  // undefined if every goal has ended.
  return (
    <>
      <YStack f={1} bg="$surfaceTertiary">
        <YourActivitiesScreenActivityFlatList
          header={
            <PeriodDetails
              {...details}
              activityType={activityType}
              period={period}
              range={range}
              onPressGoal={openActivitySheet}
            />
          }
          activities={details.history}
          loading={details.isLoading}
          contentContainerStyle={{paddingBottom: bottom + 16}}
          emptyOnPress={() => startLogging('EmptyListCTA')}
        />
      </YStack>
      <ActivityBottomSheet
        ref={activitySheet}
        trackingActivityType={activityType}
        onLogFitnessWorkoutPress={handleLogFitnessWorkoutPress}
      />
      <FreeFormTrackerSheet ref={newWorkoutSheet} onClose={closeNewWorkoutSheet} />
      {isGPSActivity && (
        <ActivityActionSheet
          show={isMenuOpen}
          onClose={() => setIsMenuOpen(false)}
          activityType={activityType}
          activeGoal={details.goals.find(({end}) => !end)}
        />
      )}
    </>
  );
});

/**
 * ActivityPeriod spreads the whole result of useActivityDetails into these props. Any field added
 * to that hook therefore also reaches PeriodDetails, and one that gets a new identity on each
 * render would defeat the memo.
 */
interface PeriodDetailsProps extends SelectedPeriod, ReturnType<typeof useActivityDetails> {
  activityType: TrackingActivityType;
  onPressGoal: () => void;
}

/** Everything above the logs. Memoized, so that it doesn't re-render while they are refetched. */
const PeriodDetails = memo(function PeriodDetails({
  activityType,
  period,
  range,
  KPIs,
  goals,
  history,
  isCompletionLoaded,
  areDaysLoaded,
  isLoading,
  hasFailed,
  refresh,
  onPressGoal,
}: PeriodDetailsProps) {
  // All goals are passed in, but they are used apart: the weekly goal gets a card, the charted
  // goals go to the chart, and showsDuration influences which chart is drawn.
  const {weeklyGoal, showsDuration, chartedGoals} = getOverviewGoals(goals);
  const hasDistance = ACTIVITIES_WITH_DISTANCE.has(activityType);
  // Distance is charted only if the activity has one and the goals don't call for duration. A run
  // with a goal in minutes thus gets the duration chart, and so does any activity without
  // distance.
  const Chart = hasDistance && !showsDuration ? DistanceChart : DurationChart;
  // Logs are withheld until the days are loaded, and isUnknown tells the chart not to present the
  // resulting zeros as real values. The stats also appear while loading, with KPIs undefined, but
  // are left out if loading ended without any KPIs. The weekly goal card is limited to the week
  // view, because its progress is measured from the first to the last day of the range.
  return (
    <YStack>
      <YStack bg="$surfacePrimary">
        {hasFailed && <RetryAlert m="$16" onRetry={refresh} />}
        <Chart
          period={period}
          range={range}
          logs={areDaysLoaded ? KPIs?.aggregatedLogs : undefined}
          goals={chartedGoals}
          isLoading={isLoading}
          isUnknown={!areDaysLoaded}
        />
        {(KPIs || isLoading) && (
          <ActivityStats KPIs={KPIs} type={activityType} history={isCompletionLoaded ? history : undefined} />
        )}
        <Separator />
      </YStack>
      <YStack px="$16" pt="$16" pb={goals.length > 0 ? '$16' : 0} gap="$16">
        {period === Period.Week && weeklyGoal && (
          <Card p={0}>
            <TrackingGoalItem
              goal={weeklyGoal}
              from={range[0]}
              to={range[1]}
              showFrequency={false}
              isFirstGoal
              isLastGoal
              onPress={onPressGoal}
            />
          </Card>
        )}
        <GoalStreak goal={goals[0]} />
      </YStack>
    </YStack>
  );
});

/**
 * KPIs are undefined while loading, and history is undefined until the completion data is loaded.
 */
interface ActivityStatsProps extends Pick<ReturnType<typeof useActivityDetails>, 'KPIs' | 'history'> {
  type: TrackingActivityType;
}

function ActivityStats({KPIs, type, history}: ActivityStatsProps) {
  // Distance is tested first, so an activity in that set gets the distance figures whatever else
  // it is. Only the workout figures need the history; the other two work from the KPIs alone.
  if (ACTIVITIES_WITH_DISTANCE.has(type)) return <DistanceActivityOverviewKPIs KPIs={KPIs} type={type} />;
  if (type === TrackingActivityType.FitnessWorkout) {
    return <WorkoutActivityOverviewKPIs KPIs={KPIs} workoutHistory={history} />;
  }
  return <ActivityOverviewKPIs KPIs={KPIs} />;
}
