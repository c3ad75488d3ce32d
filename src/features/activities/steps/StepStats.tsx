import {useToday} from '@/core/react/today';
import {useMobileTranslation} from '@/i18n';
import {useLocalisedNumberFormat} from '@/shared/formatting';
import {useLengthConverter} from '@/shared/measurement';
import {type DateRange, Period} from '@/shared/periods';
import {Separator, XStack, YStack} from '@/ui';

import {Stat, UNKNOWN} from '../overview/stats/Stat';
import {getDailyAverage} from './stepRules';

const METRES_A_STEP = 1;
const oneDecimal = {minimumFractionDigits: 1, maximumFractionDigits: 1};

interface StepStatsProps {
  period: Period;
  range: DateRange;
  /** None while they are not known: the figures show a dash then. */
  kpis: {count: number | null; totalAverageCount: number | null} | null | undefined;
}

/** A period's steps in four figures. */
export function StepStats({period, range, kpis}: StepStatsProps) {
  const {t} = useMobileTranslation();
  const {getLocalisedNumber} = useLocalisedNumberFormat();
  const {convertToKmOrMi, getLengthLocalized} = useLengthConverter(oneDecimal);
  const today = useToday();
  const {count, totalAverageCount} = kpis ?? {};
  const distance = convertToKmOrMi('m', (count ?? 0) * METRES_A_STEP);
  const show = (known: number | null | undefined, write: (known: number) => string) =>
    typeof known === 'number' ? write(known) : UNKNOWN;
  const hasCount = typeof count === 'number';
  return (
    <YStack px="$16" py="$16" gap="$16">
      <XStack gap="$16">
        <Stat
          f={1}
          value={show(count, steps => getLocalisedNumber(getDailyAverage(steps, range, today)))}
          caption={t('activity_overview.daily_average')}
        />
        <Stat
          f={1}
          value={show(totalAverageCount, steps => getLocalisedNumber(Math.round(steps)))}
          caption={t('activity_overview.lifetime_average')}
        />
      </XStack>
      <Separator />
      <XStack gap="$16">
        <Stat
          f={1}
          value={show(count, getLocalisedNumber)}
          unit={hasCount && t('goals.short_unit_steps')}
          caption={period === Period.Week ? t('activity_overview.weekly_total') : t('activity_overview.monthly_total')}
        />
        <Stat
          f={1}
          value={show(count, () => getLengthLocalized(distance.value))}
          unit={hasCount && distance.unit}
          caption={t('activity_overview.total_distance')}
        />
      </XStack>
    </YStack>
  );
}
