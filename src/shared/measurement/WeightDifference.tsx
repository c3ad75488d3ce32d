import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {Text} from '@/ui';

import {useConverter} from './converter';
import {useMeasurementSystem} from './measurementSystem';

interface WeightDifferenceProps {
  /** Kilograms. */
  weights: {start?: number | null; current?: number | null};
  /** Above the list of weights, where the words and the type differ. */
  isLogScreen?: boolean;
}

/** How much weight was lost or gained, in one line. Nothing when it reads the same on both days. */
export function WeightDifference({weights, isLogScreen = false}: WeightDifferenceProps) {
  const {t} = useMobileTranslation({keyPrefix: 'weight_goal'});
  const {isMetric} = useMeasurementSystem();
  const {convertWeight, weightUnit} = useConverter();

  // Each weight is converted by itself, so that the difference is that of the two figures on the screen.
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
