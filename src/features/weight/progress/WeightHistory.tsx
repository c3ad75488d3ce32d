/*
 * Shows the weight chart and, below it, the heading of the logs with the difference between the
 * client's first and current weight. The chart's data comes from the logs passed in, converted to
 * the client's unit, while the difference comes from the shared weight goal query.
 */
import {useMemo} from 'react';

import {useMobileTranslation} from '@/i18n';
import {WeightDifference} from '@/shared/measurement';
import {Stack, Text, useTheme, XStack} from '@/ui';

import {useClientWeightUnit} from '../useClientWeightUnit';
import {useWeightGoal} from '../useWeightGoal';
import {getWeight, type WeightLog} from '../weightLogs';
import {type GraphPoint, WeightGoalDetailsScreenMeasurementGraph} from './WeightGoalDetailsScreenMeasurementGraph';

export function WeightHistory({weightLogs}: {weightLogs: readonly WeightLog[]}) {
  const {t} = useMobileTranslation({keyPrefix: 'weight_goal'});
  const {black} = useTheme().color;
  const {weightHistory, weightUnit} = useConvertedWeightGraphData({measurements: weightLogs});
  // Both weights are needed for the difference. `Boolean` turns a weight of 0 into false, because
  // React Native can't render a bare number outside of a `Text`.
  const {weightGoal, initialWeight} = useWeightGoal().weightGoalInProgress;
  return (
    <>
      <Stack bg="$white" py="$16">
        <WeightGoalDetailsScreenMeasurementGraph
          data={weightHistory}
          height={300}
          unit={weightUnit}
          color={black.val}
          hideSubtitle
          showYAxis
        />
      </Stack>
      <XStack px="$16" pt="$24" pb="$8" gap="$8" ai="center" jc="space-between" flexWrap="wrap">
        <Text variant="subtitle1Bold" accessibilityRole="header">
          {t('weight_logs')}
        </Text>
        {Boolean(weightGoal?.currentWeight && initialWeight) && (
          <WeightDifference isLogScreen weights={{start: initialWeight, current: weightGoal?.currentWeight}} />
        )}
      </XStack>
    </>
  );
}

function useConvertedWeightGraphData({measurements}: {measurements: readonly WeightLog[]}) {
  const {toClientUnit, unit} = useClientWeightUnit();
  return useMemo(() => {
    // Skips logs without a time, as they have no place on the time axis.
    const weightHistory = measurements.flatMap((log): GraphPoint[] =>
      log.measuredAt ? [{x: new Date(log.measuredAt), y: toClientUnit(getWeight(log))}] : [],
    );
    // The chart needs the oldest first. Sorting in place is fine here, because `flatMap` has
    // created a new array.
    return {weightHistory: weightHistory.sort((a, b) => a.x.getTime() - b.x.getTime()), weightUnit: unit};
  }, [measurements, toClientUnit, unit]);
}
