/*
 * Lists the active goals of the client for the selected widget date. The query loads the week
 * interval of that date, `getActiveGoals` filters the result by day, and each row gets the
 * interval of the day. A press on a goal goes through `useOpenGoal`, which either opens an
 * overview screen or stores the goal as `selectedGoal`. That state alone decides if the action
 * sheet is open.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {isWithinInterval, startOfDay} from 'date-fns';
import {useMemo, useState} from 'react';

import {TrackingGoalsWidget_GoalsDocument} from '@/api/operations/goals/TrackingGoals.generated';
import {Frequency, TrackingGoalType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useNavigationScreen} from '@/core/analytics/useNavigationScreen';
import {useToday} from '@/core/react/today';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import {useDateInterval, useWidgetDate} from '@/shared/periods';
import {WidgetHeader, WidgetHeaderButton} from '@/shared/screen';
import {FailedWidget, hasLoadFailed} from '@/shared/widgets';
import {Avatar, Card, ListItem} from '@/ui';

import {TrackingGoalItem, type TrackingGoalWithLogs} from '../TrackingGoalItem';
import {TrackingGoalActionSheet} from './TrackingGoalActionSheet';

export function TrackingGoalsWidget() {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {pageOrScreen} = useNavigationScreen();
  const today = useToday();
  const {weekInterval, dayInterval} = useDateInterval(useWidgetDate());
  // Memoized so that the rows get the same Date objects until the interval changes.
  const day = useMemo(() => ({from: new Date(dayInterval.from), to: new Date(dayInterval.to)}), [dayInterval]);
  const query = useQuery(TrackingGoalsWidget_GoalsDocument, {variables: weekInterval});
  // When the variables change to a week that isn't cached, `data` is undefined and `previousData`
  // still has the last result.
  const {data, previousData} = query;
  const [selectedGoal, setSelectedGoal] = useState<TrackingGoalWithLogs>();
  const openGoal = useOpenGoal(setSelectedGoal);

  if (hasLoadFailed(query, data?.me?.profile?.trackingGoalsWithLogs)) {
    return <FailedWidget header={t('goals.section_title')} query={query} />;
  }
  const goals = getActiveGoals(data, day.from);
  // True if at least one type has no active goal, which includes an empty list. The header button
  // also needs a goal in the list, because the empty state already offers to add one.
  const canAddGoal = Object.values(TrackingGoalType).some(type => goals.every(goal => goal.type !== type));
  // While another week is loading, show as many placeholder rows as there were goals.
  const placeholderRows = data ? 0 : Math.max(getActiveGoals(previousData, day.from).length, 1);

  return (
    <WidgetHeader
      mx="$16"
      header={t('goals.section_title')}
      rightElement={
        canAddGoal &&
        pageOrScreen !== 'TodayScreen' &&
        goals.length > 0 && (
          <WidgetHeaderButton text={t('common.add_new')} onPress={() => navigation.navigate('GoalCreationScreen')} />
        )
      }
    >
      <Card p={0}>
        {Array.from({length: placeholderRows}, (_, index) => (
          <ListItem.Loading key={index} isLastItem={index === placeholderRows - 1} />
        ))}
        {data && goals.length === 0 && <TrackingGoalEmptyState />}
        {goals.map((goal, index) => (
          <TrackingGoalItem
            key={goal.id}
            goal={goal}
            from={day.from}
            to={day.to}
            // The row would say "Today" or "This week" for any date.
            showFrequency={isWithinDays(goal.frequency === Frequency.Daily ? dayInterval : weekInterval, today)}
            isFirstGoal={index === 0}
            isLastGoal={index === goals.length - 1}
            onPress={openGoal}
          />
        ))}
      </Card>
      <TrackingGoalActionSheet
        open={selectedGoal !== undefined}
        onClose={() => setSelectedGoal(undefined)}
        selectedGoal={selectedGoal}
      />
    </WidgetHeader>
  );
}

/**
 * Both ends count as inside. The caller passes today rather than the selected day, so the label
 * disappears when another period is selected.
 */
const isWithinDays = ({from, to}: {from: string; to: string}, day: Date) =>
  isWithinInterval(day, {start: from, end: to});

/**
 * The part of the response that `getActiveGoals` reads. Each level can be null, which then gives
 * an empty list.
 */
interface GoalsData {
  me: {profile: {trackingGoalsWithLogs: TrackingGoalWithLogs[] | null} | null} | null;
}

/**
 * Any `end` hides a goal, even one in the future. The start is rounded down to its day: a goal
 * that started at 15:00 passes for midnight of the same day, but not for midnight of the day
 * before.
 */
const getActiveGoals = (data: GoalsData | undefined, day: Date) =>
  (data?.me?.profile?.trackingGoalsWithLogs ?? []).filter(
    ({start, end}) => !end && (!start || day >= startOfDay(new Date(start))),
  );

function useOpenGoal(select: (goal: TrackingGoalWithLogs) => void) {
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {pageOrScreen} = useNavigationScreen();
  return useLatestCallback((goal: TrackingGoalWithLogs) => {
    const {type} = goal;
    const event = {feature: 'ActivityOverview', action: 'WidgetPressed', pageOrScreen, activityType: type};
    switch (type) {
      case TrackingGoalType.Steps:
        trackEvent({...event, source: 'StepsGoalWidget'});
        navigation.navigate('StepsOverviewScreen');
        break;
      case TrackingGoalType.Cycling:
      case TrackingGoalType.Walking:
      case TrackingGoalType.Running:
        trackEvent({...event, source: 'GoalWidget'});
        navigation.navigate('ActivityOverviewActivityScreen', {activityType: type});
        break;
      // Goals of the other types open the action sheet, because `select` stores them in the
      // widget's state. No press is tracked here.
      default:
        select(goal);
    }
  });
}

/**
 * Rendered only when data has arrived, so that it doesn't appear while goals are still loading.
 */
function TrackingGoalEmptyState() {
  const {t} = useMobileTranslation({keyPrefix: 'goals'});
  const navigation = useNavigation();
  return (
    <ListItem
      title={t('add_goal')}
      subtitle={t('add_goal_subtitle')}
      startComponent={<Avatar icon={<Avatar.Icon name="PlusIcon" />} />}
      showDivider={false}
      borderRadius="$16"
      onPress={() => navigation.navigate('GoalCreationScreen')}
    />
  );
}
