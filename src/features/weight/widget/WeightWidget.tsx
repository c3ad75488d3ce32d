/*
 * Shows only the start and current weights, without a target or progress. It takes the same data
 * and card as the goal widget, and renders the placeholder while there is no goal to display.
 */
import {useMobileTranslation} from '@/i18n';
import {XStack} from '@/ui';

import {useDisplayedWeightGoal, WeightCard} from './WeightCard';
import {WeightMeasurement} from './WeightMeasurement';

export function WeightWidget() {
  const {t} = useMobileTranslation({keyPrefix: 'weight_goal'});
  const {weightGoal, placeholder} = useDisplayedWeightGoal();
  if (!weightGoal) return placeholder;
  return (
    <WeightCard source="WeightWidget" gap="$8">
      <XStack ai="center">
        <WeightMeasurement f={1} title={t('start')} weightInKilograms={weightGoal.start} />
        <WeightMeasurement f={1} ai="flex-end" title={t('current')} weightInKilograms={weightGoal.current} />
      </XStack>
    </WeightCard>
  );
}
