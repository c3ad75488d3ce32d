/*
 * Shows today's step count beside a bar chart of the week, and opens the steps overview when
 * pressed. The query for the week's interval gives step logs and goals. `getWeekOfSteps` turns
 * them into seven days, from which the number, the accessibility label and the bars are all
 * derived. A failed load replaces the card with `FailedWidget`. While there is no data, a skeleton
 * stands in for the number and the label stays empty, so 0 isn't presented as a count.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';

import {StepsWidget_WeeklyStepsDocument as WEEKLY_STEPS_QUERY} from '@/api/operations/activities/Steps.generated';
import {TrackingGoalType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useToday} from '@/core/react/today';
import {useMobileTranslation} from '@/i18n';
import {useFormatDate, useLocalisedNumberFormat} from '@/shared/formatting';
import {useDateInterval} from '@/shared/periods';
import {FailedWidget, hasLoadFailed} from '@/shared/widgets';
import {Card, Skeleton, Stack, Text, useTheme, YStack} from '@/ui';
import {useWidth} from '@/ui/layout/useWidth';

import {getStepsByDay} from '../stepRules';
import {getWeekOfSteps} from './getWeekOfSteps';
import {StepsWidgetBarChart} from './StepsWidgetBarChart';

const CHART_HEIGHT = 80;
/**
 * Kept outside the component, so that it is the same object in each render. The calls of
 * `formatDate` add the weekday style they need.
 */
const weekdayFormat = {format: 'none'} as const;

export function StepsWidget() {
  const {t} = useMobileTranslation();
  const {getLocalisedNumber} = useLocalisedNumberFormat();
  const {formatDate} = useFormatDate(weekdayFormat);
  const {trackEvent} = useAnalyticsTracker();
  const {coachPrimary, textPrimary, textTertiary} = useTheme().color;
  const navigation = useNavigation();
  // The chart is drawn once the width is above 0, since its bars are placed at absolute positions.
  const {width: chartWidth, onLayout} = useWidth();

  const today = useToday();
  const {weekInterval} = useDateInterval();
  const query = useQuery(WEEKLY_STEPS_QUERY, {
    variables: weekInterval,
    // The goals widget loads more fields of the same goals. Overwriting them would trigger another request there.
    refetchWritePolicy: 'merge',
  });
  const {data} = query;
  const {trackingStepKPIs, trackingGoalsWithLogs} = data?.me?.profile ?? {};
  // Checked before the week is built, because a failed query would otherwise fall through to a
  // count of 0.
  if (hasLoadFailed(query, trackingStepKPIs?.aggregatedLogs)) {
    return <FailedWidget header={t('integration.steps')} query={query} />;
  }
  // Also runs while loading. The goal is then undefined, for which `getWeekOfSteps` uses a target
  // of 0.
  const week = getWeekOfSteps({
    start: new Date(weekInterval.from),
    stepsOn: getStepsByDay(trackingStepKPIs?.aggregatedLogs),
    goal: trackingGoalsWithLogs?.find(({type}) => type === TrackingGoalType.Steps),
    today,
  });

  // No day matches if `today` lies outside the interval, and the count is then 0.
  const stepsToday = week.find(({isToday}) => isToday)?.steps ?? 0;

  const openOverview = () => {
    trackEvent({
      feature: 'ActivityOverview',
      action: 'WidgetPressed',
      pageOrScreen: 'ActivitiesScreen',
      source: 'StepsWidget',
      activityType: 'steps',
    });
    navigation.navigate('StepsOverviewScreen');
  };

  return (
    <Card mx="$16" flexDirection="row" ai="center" gap="$8" pressStyle={{opacity: 0.7}} onPress={openOverview}>
      <YStack f={1} gap="$4">
        {data ? (
          <Text variant="title2">{getLocalisedNumber(stepsToday)}</Text>
        ) : (
          <Skeleton.Text variant="title2" width={72} />
        )}
        <Text variant="subtitle2" color="$textSecondary">
          {t('integration.steps_today')}
        </Text>
      </YStack>
      <Stack
        f={1.3}
        h={CHART_HEIGHT}
        role="img"
        aria-label={week
          .filter(({isFuture}) => data && !isFuture)
          .map(({date, steps}) => `${formatDate(date, {weekday: 'long'})} ${getLocalisedNumber(steps)}`)
          .join(', ')}
        onLayout={onLayout}
      >
        {chartWidth > 0 && (
          <StepsWidgetBarChart
            chartWidth={chartWidth}
            chartHeight={CHART_HEIGHT}
            chartData={week.map(({date, steps, isGoalMet, isFuture}) => ({
              yValue: steps,
              xLabel: formatDate(date, {weekday: 'short'}),
              barColor: isGoalMet ? coachPrimary.val : textTertiary.val,
              xLabelColor: isFuture ? textTertiary.val : textPrimary.val,
            }))}
          />
        )}
      </Stack>
    </Card>
  );
}
