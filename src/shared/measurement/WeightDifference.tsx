import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {Text} from '@/ui';

import {useMeasurementSystem} from './measurementSystem';
import {useConverter} from './useConverter';

interface WeightDifferenceProps {
  /** In kilograms. */
  weights: {start?: number | null; current?: number | null};
  /** Uses the wording and text size of the weight log screen. */
  isLogScreen?: boolean;
}

/** Renders nothing if both weights look the same. */
export function WeightDifference({weights, isLogScreen = false}: WeightDifferenceProps) {
  const {t} = useMobileTranslation({keyPrefix: 'weight_goal'});
  const {isMetric} = useMeasurementSystem();
  const {convertWeight, weightUnit} = useConverter();

  // Convert before subtracting, so that the result matches the two weights on screen.
  const [start, current] = [weights.start ?? 0, weights.current ?? 0].map(weight =>
    isMetric ? weight : convertWeight(weight).value,
  ) as [number, number];
  if (start === current) return null;

  const lost = isLogScreen ? t('total_weight_lost') : t('user_weight_lost');
  const gained = isLogScreen ? t('total_weight_gained') : t('user_weight_gained');
  const amount = formatLocaleNumber(Math.abs(start - current), {minimumFractionDigits: 1, maximumFractionDigits: 1});
  return (
    <Text variant={isLogScreen ? 'body2' : 'caption2'}>
      {start > current ? lost : gained} <Text variant="subtitle2Bold">{`${amount} ${weightUnit}`}</Text>
    </Text>
  );
}
