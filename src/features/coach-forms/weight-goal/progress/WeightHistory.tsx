/*
 * Draws the weight chart and, below it, the heading of the list with the change since the initial
 * weight. The chart's points come from the logs passed in, the change from the weight goal query,
 * so either can be there without the other.
 */
import {useMobileTranslation} from '@/i18n';
import {WeightDifference} from '@/shared/measurement';
import {Stack, Text, useTheme, XStack} from '@/ui';

import {useWeightGoal} from '../useWeightGoal';
import type {WeightLog} from '../weightLogs';
import {useConvertedWeightGraphData} from './useConvertedWeightGraphData';
import {WeightGoalDetailsScreenMeasurementGraph} from './WeightGoalDetailsScreenMeasurementGraph';

/** The chart above the list of weights, and what came of them. */
export function WeightHistory({weightLogs}: {weightLogs: readonly WeightLog[]}) {
  const {t} = useMobileTranslation({keyPrefix: 'weight_goal'});
  // A theme token; the chart gets its plain colour through `.val`.
  const {black} = useTheme().color;
  const {weightHistory, weightUnit} = useConvertedWeightGraphData({measurements: weightLogs});
  // The change needs both weights, so it's left out while the goal is loading or when there is
  // none.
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
