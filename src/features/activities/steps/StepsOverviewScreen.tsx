/*
 * Shows the steps of a week or month as a chart, figures and the goal streak, with links to the
 * history and an action menu. PeriodTabs renders StepsPeriod with a period and range, and that
 * component runs one query whose result feeds the chart, the figures, the streak and the menu.
 * Missing parts of a response are kept apart from real zeros: they lead to a retry alert and to
 * unknown values. The menu is opened from the header button but its state lives in StepsPeriod.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {eachDayOfInterval} from 'date-fns';
import {type ComponentProps, memo, useMemo, useState} from 'react';

import {StepsOverviewScreen_KpIsDocument as StepsOverviewKPIs} from '@/api/operations/activities/Steps.generated';
import {TrackingGoalType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {RetryAlert} from '@/shared/errors';
import {useLocalisedNumberFormat} from '@/shared/formatting';
import {useHeaderButton} from '@/shared/navigation';
import type {DateRange} from '@/shared/periods';
import {LinkCard} from '@/shared/screen';
import {hasFieldFailed, hasLoadFailed} from '@/shared/widgets';
import {ScrollView, Separator, YStack} from '@/ui';
import {WalkingIcon} from '@/ui/icons/Walking.icon';

import {GoalStreak} from '../goals/GoalStreakWidget';
import {ActivityKPIsBarChart} from '../overview/chart/ActivityKPIsBarChart';
import {getGoalsOfType} from '../overview/overviewGoals';
import {PeriodTabs, type SelectedPeriod} from '../overview/PeriodTabs';
import {ActivityActionSheetSteps} from './ActivityActionSheetSteps';
import {getStepsByDay} from './stepRules';
import {StepStats} from './StepStats';

const analytics = {pageOrScreen: 'StepsOverviewScreen', activityType: 'steps'};
/**
 * Defined outside the component, so the chart receives the same object on every render.
 */
const scale = {floor: 6000, headSpace: 4000};

export const StepsOverviewScreen = () => (
  <YStack f={1} bg="$surfacePrimary">
    <PeriodTabs analytics={analytics} Page={StepsPeriod} />
  </YStack>
);

/**
 * Memoised, so that a render of the tabs with the same period and range doesn't render the chart
 * again.
 */
const StepsPeriod = memo(function StepsPeriod({period, range}: SelectedPeriod) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  const [from, to] = range;
  // The range is part of the variables, so Apollo caches the result of each range separately.
  const query = useQuery(StepsOverviewKPIs, {variables: {from: from.toISOString(), to: to.toISOString()}});
  const {data, loading, refetch} = query;
  // The fallback to an empty object lets the destructuring work while there is no data yet.
  const {trackingStepKPIs, trackingGoalsWithLogs} = data?.me?.profile ?? {};
  // The streak uses the first of these goals, while the menu takes the first one without an end
  // date as the active goal. With only ended goals, the menu therefore offers to create one.
  const goals = useMemo(() => getGoalsOfType(trackingGoalsWithLogs, TrackingGoalType.Steps), [trackingGoalsWithLogs]);
  const {aggregatedLogs, count, totalAverageCount} = trackingStepKPIs ?? {};
  // Asks per value whether it is missing because of an error, since a partial response can contain
  // some fields and lack others.
  const hasFailed = (value: unknown) => hasFieldFailed(query, value);
  /** The server may return null instead of 0 if there are no logs. */
  const toCount = (value: number | null | undefined) => (hasFailed(value) ? null : (value ?? 0));
  // One failed day is enough to treat the whole chart as unknown. Otherwise that day would look
  // like a day without steps.
  const hasMissingDays =
    hasLoadFailed(query, aggregatedLogs) || Boolean(aggregatedLogs?.some(day => hasFailed(day.count)));

  // Opens the sheet rendered at the end of this component, so the button and the sheet share
  // isMenuOpen.
  useHeaderButton('right', {
    icon: 'MoreIcon',
    label: t('goals.steps_actions'),
    onPress: () => setIsMenuOpen(true),
  });

  return (
    <>
      <ScrollView f={1} contentContainerStyle={{flexGrow: 1}}>
        {(hasMissingDays || hasFailed(count) || hasFailed(totalAverageCount)) && (
          <RetryAlert m="$16" onRetry={refetch} />
        )}
        <StepsChart
          period={period}
          range={range}
          logs={hasMissingDays ? undefined : aggregatedLogs}
          goals={goals}
          isLoading={loading && !data}
          isUnknown={!data || hasMissingDays}
        />
        <StepStats
          period={period}
          range={range}
          kpis={trackingStepKPIs && {count: toCount(count), totalAverageCount: toCount(totalAverageCount)}}
        />
        <Separator />
        <YStack f={1} p="$16" gap="$16" bg="$surfaceTertiary">
          <GoalStreak goal={goals[0]} />
          <LinkCard
            icon={WalkingIcon}
            label={t('activity_overview.steps_history')}
            onPress={() => navigation.navigate('StepsOverviewLogsHistoryScreen')}
          />
        </YStack>
      </ScrollView>
      <ActivityActionSheetSteps
        showStepsMenu={isMenuOpen}
        onClose={() => setIsMenuOpen(false)}
        activeGoal={goals.find(({end}) => !end)}
      />
    </>
  );
});

type ChartProps = ComponentProps<typeof ActivityKPIsBarChart>;

/**
 * The type of logs is taken from getStepsByDay, which also accepts undefined. StepsPeriod passes
 * that if days are missing.
 */
interface StepsChartProps extends Pick<ChartProps, 'period' | 'goals' | 'isLoading' | 'isUnknown'> {
  range: DateRange;
  logs: Parameters<typeof getStepsByDay>[0];
}

/**
 * Goes through the calendar days of the range and not through the logs, so that the chart gets an
 * entry for every day. A week gives seven entries even if just two days have logs.
 */
function StepsChart({range: [start, end], logs, ...props}: StepsChartProps) {
  const {t} = useMobileTranslation({keyPrefix: 'activity_overview'});
  const {getLocalisedNumber} = useLocalisedNumberFormat();
  // Returns a lookup function by date, built once per render and then called for each day.
  const stepsOn = getStepsByDay(logs);
  return (
    <ActivityKPIsBarChart
      {...props}
      label={t('steps')}
      data={eachDayOfInterval({start, end}).map(date => ({date, value: stepsOn(date)}))}
      scale={scale}
      formatValue={value => t('value_steps', {value: getLocalisedNumber(value)})}
    />
  );
}
