/*
 * Adapts daily logs to the shared bar chart, once for distance and once for duration. Both
 * variants look up an amount for each day of the range, so days without a log become zero bars
 * rather than gaps. They differ in the unit that values, goals and scale have in common:
 * kilometres or miles for distance, seconds for duration.
 */
import {eachDayOfInterval} from 'date-fns';
import type {ComponentProps} from 'react';

import type {ActivityOverviewActivityScreen_TrackingActivityKpIsFragment as ActivityKPIs} from '@/api/operations/activities/ActivityOverview.generated';
import {roundDecimals, useMobileTranslation} from '@/i18n';
import {formatWithUnit, UnitVariant, useFormatDuration} from '@/shared/formatting';
import {useLengthConverter} from '@/shared/measurement';
import type {DateRange} from '@/shared/periods';

import {useDurationText} from '../useDurationText';
import {ActivityKPIsBarChart} from './ActivityKPIsBarChart';
import {getAmountsByDay} from './getAmountsByDay';
import {getDurationTicks} from './getDurationTicks';

type BarChartProps = ComponentProps<typeof ActivityKPIsBarChart>;

interface ActivityChartProps extends Pick<BarChartProps, 'period' | 'goals' | 'isLoading' | 'isUnknown'> {
  range: DateRange;
  logs: ActivityKPIs['aggregatedLogs'] | undefined;
}

/**
 * In the displayed unit, not in metres. An empty chart reaches 3 + 2 = 5 km or mi, and a longest
 * day of 8 reaches 10.
 */
const distanceScale = {floor: 3, headSpace: 2};
const oneDecimal = {minimumFractionDigits: 1, maximumFractionDigits: 1};

export function DistanceChart({range: [start, end], logs, goals, ...props}: ActivityChartProps) {
  const {t} = useMobileTranslation({keyPrefix: 'activity_overview'});
  const {convertToKmOrMi, getLengthLocalized, unitKmOrMi} = useLengthConverter(oneDecimal);
  // Rounded, because the sum of converted miles can be slightly below the goal.
  const convert = (meters: number | null) => roundDecimals(convertToKmOrMi('m', meters ?? 0).value, 3);
  // Values and goal targets go through the same conversion, because the bar chart compares them
  // directly. A goal of 8046.72 m becomes 5 mi, and a day of the same length then counts as
  // reached. Null distances become 0.
  const distanceOn = getAmountsByDay(logs, ({distanceInMeters}) => convert(distanceInMeters));
  return (
    <ActivityKPIsBarChart
      {...props}
      label={t('distance')}
      data={eachDayOfInterval({start, end}).map(date => ({date, value: distanceOn(date)}))}
      goals={goals.map(goal => ({...goal, target: convert(goal.target)}))}
      scale={distanceScale}
      formatValue={value => `${getLengthLocalized(value)} ${unitKmOrMi}`}
    />
  );
}

/**
 * In seconds: an empty chart reaches 3600 + 1800 = 5400, or 1 h 30 min, which gives ticks every 15
 * minutes.
 */
const durationScale = {floor: 3600, headSpace: 1800};
const wholeMinutes = {excludeSeconds: true, emptyUnit: UnitVariant.Min};

/**
 * The goals pass through unchanged within the props, so their targets are compared with the logged
 * seconds as they are.
 */
export function DurationChart({range: [start, end], logs, ...props}: ActivityChartProps) {
  const {t} = useMobileTranslation({keyPrefix: 'activity_overview'});
  const getDurationText = useDurationText();
  const {formatDuration} = useFormatDuration(wholeMinutes);
  const durationOn = getAmountsByDay(logs, ({durationInSeconds}) => durationInSeconds);
  // Builds the short axis labels by joining the parts of a duration, such as hours and minutes,
  // with spaces. The selected day's value is written by getDurationText instead.
  const formatTick = (durationInSeconds: number) =>
    formatDuration({durationInSeconds})
      .map(part => formatWithUnit(part, false))
      .join(' ');
  return (
    <ActivityKPIsBarChart
      {...props}
      label={t('duration')}
      data={eachDayOfInterval({start, end}).map(date => ({date, value: durationOn(date)}))}
      scale={durationScale}
      axis={{getTicks: getDurationTicks, formatTick}}
      formatValue={getDurationText}
    />
  );
}
