/*
 * Shows the start, current and target weights of a goal on a card, with a progress bar below them.
 * The weights arrive in kilograms from useDisplayedWeightGoal and are converted by the components
 * that display them. A completed goal gets a success background.
 */
import {WeightGoalType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {WeightDifference} from '@/shared/measurement';
import {ProgressBar, Stack, XStack, YStack} from '@/ui';

import {useDisplayedWeightGoal, WeightCard} from './WeightCard';
import {WeightMeasurement} from './WeightMeasurement';
import {getWeightProgress} from './weightProgress';

export function WeightGoalWidget() {
  const {t} = useMobileTranslation({keyPrefix: 'weight_goal'});
  const {weightGoal, placeholder} = useDisplayedWeightGoal();
  // Covers loading, a failed load and missing weights alike.
  if (!weightGoal) return placeholder;

  const {goal, start, current, initialWeight} = weightGoal;
  const isCompleted = Boolean(goal.completedAt);
  const isMaintained = goal.type === WeightGoalType.Maintenance;
  // The difference is counted from the initial weight, not from the start, which for a milestone
  // is the previous target. It is hidden if the current weight equals either: with an initial
  // weight of 80 and a start of 78, both 80 and 78 hide it.
  const hasDifference = Boolean(initialWeight) && start !== current && initialWeight !== current;
  // A milestone keeps its own title even if the goal is to maintain weight.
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
        {!isMaintained && <ProgressBar progress={getWeightProgress(weightGoal)} accessibilityLabel={targetTitle} />}
      </YStack>
    </WeightCard>
  );
}
