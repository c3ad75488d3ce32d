/*
 * Draws the way to a weight goal: start, current and target weight in a row, a progress bar below
 * and the difference in weight above. The numbers come from useShownWeightGoal, whose placeholder
 * is returned if there is no goal to show. The type and the completion of the goal decide the
 * colours, the title of the target and whether the bar appears.
 */
import {WeightGoalType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {WeightDifference} from '@/shared/measurement';
import {ProgressBar, Stack, XStack, YStack} from '@/ui';

import {useShownWeightGoal, WeightCard} from './WeightCard';
import {WeightMeasurement} from './WeightMeasurement';
import {getWeightProgress} from './weightProgress';

/** How far the client has come on the way to the weight that they want. */
export function WeightGoalWidget() {
  const {t} = useMobileTranslation({keyPrefix: 'weight_goal'});
  const {shown, placeholder} = useShownWeightGoal();
  if (!shown) return placeholder;

  const {goal, start, current, initialWeight} = shown;
  const isCompleted = Boolean(goal.completedAt);
  const isMaintained = goal.type === WeightGoalType.Maintenance;
  // A later milestone starts at the target of the one before, but the difference is counted from
  // the initial weight: with 90 at first, a start of 85 and 83 now, it compares 90 with 83. At
  // either of the two starting weights it is left out.
  const hasDifference = Boolean(initialWeight) && start !== current && initialWeight !== current;
  // Being a milestone comes first, so a milestone of the maintenance type is still called one.
  const targetTitle = goal.isMilestone ? t('milestone') : isMaintained ? t('keep_weight') : t('goal');
  return (
    <WeightCard source="WeightGoalWidget" p={0} bg={isCompleted ? '$alertBackgroundSuccess' : '$white'}>
      {hasDifference && (
        <Stack
          pl="$16"
          py="$8"
          borderTopLeftRadius="$16"
          borderTopRightRadius="$16"
          bg={isCompleted ? undefined : '$surfaceTertiary'}
        >
          <WeightDifference isLogScreen weights={{start: initialWeight, current}} />
        </Stack>
      )}
      <YStack p="$16" gap="$8">
        <XStack jc="space-between">
          <WeightMeasurement title={t('start')} weightInKilograms={start} />
          <WeightMeasurement ai="center" title={t('current')} weightInKilograms={current} />
          {goal.targetInKilograms !== null && (
            <WeightMeasurement
              ai="flex-end"
              title={targetTitle}
              weightInKilograms={goal.targetInKilograms}
              isCompleted={isCompleted}
            />
          )}
        </XStack>
        {!isMaintained && <ProgressBar progress={getWeightProgress(shown)} accessibilityLabel={targetTitle} />}
      </YStack>
    </WeightCard>
  );
}
