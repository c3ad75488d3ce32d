/*
 * Draws the start and current weight side by side in the shared weight card, without a target or
 * progress. Both come from useShownWeightGoal, whose placeholder is returned instead if there is
 * no goal to show.
 */
import {useMobileTranslation} from '@/i18n';
import {XStack} from '@/ui';

import {useShownWeightGoal, WeightCard} from './WeightCard';
import {WeightMeasurement} from './WeightMeasurement';

/** What the client weighed at the start, and weighs now. */
export function WeightWidget() {
  const {t} = useMobileTranslation({keyPrefix: 'weight_goal'});
  const {shown, placeholder} = useShownWeightGoal();
  if (!shown) return placeholder;
  return (
    <WeightCard source="WeightWidget" gap="$8">
      <XStack ai="center">
        <WeightMeasurement f={1} title={t('start')} weightInKilograms={shown.start} />
        <WeightMeasurement f={1} ai="flex-end" title={t('current')} weightInKilograms={shown.current} />
      </XStack>
    </WeightCard>
  );
}
