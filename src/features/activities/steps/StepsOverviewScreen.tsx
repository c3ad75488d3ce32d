import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {differenceInCalendarDays, eachDayOfInterval} from 'date-fns';
import {type ComponentProps, useLayoutEffect, useMemo, useState} from 'react';

import {StepsOverviewScreen_KpIsDocument as StepsOverviewKPIs} from '@/api/operations/activities/Steps.generated';
import {TrackingGoalType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {useDateLocale, useMobileTranslation} from '@/i18n';
import {useLocalisedNumberFormat} from '@/shared/formatting';
import {type DateRange, DateNavigator, getDateRangeForPeriod, Period} from '@/shared/periods';
import {LinkCard} from '@/shared/screen';
import {Alert, IconButton, ScrollView, Separator, Tabs, YStack} from '@/ui';
import {WalkingIcon} from '@/ui/icons/Walking.icon';

import {ActivityActionSheetSteps} from './ActivityActionSheetSteps';
import {ActivityKPIsBarChart} from './chart/ActivityKPIsBarChart';
import {GoalStreakWidget} from './GoalStreakWidget';
import {StepFigures} from './StepFigures';
import {getStepsByDay} from './stepsByDay';

const analytics = {feature: 'ActivityOverview', pageOrScreen: 'StepsOverviewScreen', activityType: 'steps'};
const periods = [Period.Week, Period.Month];
const scale = {floor: 6000, headRoom: 4000};

/** The steps of a week or a month. */
export function StepsOverviewScreen() {
  const {t} = useMobileTranslation();
  const {dateLocale: locale} = useDateLocale();
  const {trackEvent} = useAnalyticsTracker();
  const navigation = useNavigation();
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  const [{period, range}, setShown] = useState(() => ({
    period: Period.Week as Period,
    range: getDateRangeForPeriod({period: Period.Week, locale}),
  }));

  const [from, to] = range;
  const {data, loading, error, refetch} = useQuery(StepsOverviewKPIs, {
    variables: {from: from.toISOString(), to: to.toISOString()},
  });
  const {trackingStepKPIs, trackingGoalsWithLogs} = data?.me?.profile ?? {};
  const goals = useMemo(
    () =>
      (trackingGoalsWithLogs ?? [])
        .filter(({type}) => type === TrackingGoalType.Steps)
        .sort((a, b) => (b.start ?? '').localeCompare(a.start ?? '')),
    [trackingGoalsWithLogs],
  );

  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () => (
        <IconButton icon="MoreIcon" mr="$8" aria-label={t('goals.steps_actions')} onPress={() => setIsMenuOpen(true)} />
      ),
    });
  }, [navigation, t]);

  const selectPeriod = (index: number) => {
    const next = periods[index] ?? Period.Week;
    setShown({period: next, range: getDateRangeForPeriod({period: next, locale})});
    if (next === Period.Month) trackEvent({...analytics, action: 'MonthlyViewSelected'});
  };
  const changeRange = (next: DateRange) => {
    setShown({period, range: next});
    trackEvent({
      ...analytics,
      action: 'DateRangeChanged',
      numberOfDaysBack: differenceInCalendarDays(new Date(), next[0]),
    });
  };

  const page = (
    <YStack f={1}>
      <DateNavigator period={period} range={range} onRangeChange={changeRange} />
      <ScrollView f={1} contentContainerStyle={{flexGrow: 1}}>
        {error && !data && (
          <Alert
            variant="error"
            m="$16"
            text={t('error.something_went_wrong')}
            action={{label: t('common.try_again'), onPress: () => void refetch().catch(() => undefined)}}
          />
        )}
        <StepsChart
          // A new chart begins with today.
          key={period}
          period={period}
          range={range}
          logs={trackingStepKPIs?.aggregatedLogs}
          goals={goals}
          isLoading={loading && !data}
          isUnknown={!data}
        />
        <StepFigures period={period} range={range} kpis={trackingStepKPIs} />
        <Separator />
        <YStack f={1} p="$16" gap="$16" bg="$surfaceTertiary">
          <Streak length={goals[0]?.streak?.length} />
          <LinkCard
            icon={WalkingIcon}
            label={t('activity_overview.steps_history')}
            onPress={() => navigation.navigate('StepsOverviewLogsHistoryScreen')}
          />
        </YStack>
      </ScrollView>
    </YStack>
  );

  return (
    <YStack f={1} bg="$surfacePrimary">
      <Tabs
        index={periods.indexOf(period)}
        onIndexChange={selectPeriod}
        routes={periods.map(key => ({key, title: t(`common.${key}`), component: page}))}
      />
      <ActivityActionSheetSteps
        showStepsMenu={isMenuOpen}
        onClose={() => setIsMenuOpen(false)}
        activeGoal={goals.find(({end}) => !end)}
      />
    </YStack>
  );
}

type ChartProps = ComponentProps<typeof ActivityKPIsBarChart>;

interface StepsChartProps extends Pick<ChartProps, 'period' | 'goals' | 'isLoading' | 'isUnknown'> {
  range: DateRange;
  logs: Parameters<typeof getStepsByDay>[0];
}

function StepsChart({range: [start, end], logs, ...props}: StepsChartProps) {
  const {t} = useMobileTranslation({keyPrefix: 'activity_overview'});
  const {getLocalisedNumber} = useLocalisedNumberFormat();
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

/** Of the goal that started last. */
function Streak({length}: {length: number | null | undefined}) {
  const {clientRecognition} = useCoachFeatures();
  return clientRecognition && typeof length === 'number' && <GoalStreakWidget streakLength={length} />;
}
