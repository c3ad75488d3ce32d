/*
 * Shows four figures for a week or month: daily average, lifetime average, total steps and
 * distance. The daily average, total and distance derive from the count of the period, while the
 * lifetime average comes ready from the server and is only rounded. Each value passes through
 * formatIfKnown, so a missing one becomes a dash without affecting the others.
 */
import {useToday} from '@/core/react/today';
import {useMobileTranslation} from '@/i18n';
import {useLocalisedNumberFormat} from '@/shared/formatting';
import {useLengthConverter} from '@/shared/measurement';
import {type DateRange, Period} from '@/shared/periods';
import {Separator, XStack, YStack} from '@/ui';

import {Stat, UNKNOWN} from '../overview/stats/Stat';
import {getDailyAverage} from './stepRules';

/**
 * With one metre per step, 10,000 steps are 10,000 m, or 10.0 km.
 */
const METRES_PER_STEP = 1;
const oneDecimal = {minimumFractionDigits: 1, maximumFractionDigits: 1};

interface StepStatsProps {
  period: Period;
  range: DateRange;
  /** Undefined until loaded. The stats then show a dash. */
  kpis: {count: number | null; totalAverageCount: number | null} | null | undefined;
}

export function StepStats({period, range, kpis}: StepStatsProps) {
  const {t} = useMobileTranslation();
  const {getLocalisedNumber} = useLocalisedNumberFormat();
  const {convertToKmOrMi, getLengthLocalized} = useLengthConverter(oneDecimal);
  const today = useToday();
  const {count, totalAverageCount} = kpis ?? {};
  // An unknown count is converted as 0 so that the hook gets a number. That 0 never shows, because
  // formatIfKnown and hasCount both check the original count.
  const distance = convertToKmOrMi('m', (count ?? 0) * METRES_PER_STEP);
  // Checks the type and not the truthiness, so that a real 0 is shown as 0.
  const formatIfKnown = (value: number | null | undefined, format: (value: number) => string) =>
    typeof value === 'number' ? format(value) : UNKNOWN;
  // Hides the units next to a dash.
  const hasCount = typeof count === 'number';
  return (
    <YStack px="$16" py="$16" gap="$16">
      <XStack gap="$16">
        <Stat
          f={1}
          value={formatIfKnown(count, steps => getLocalisedNumber(getDailyAverage(steps, range, today)))}
          caption={t('activity_overview.daily_average')}
        />
        <Stat
          f={1}
          value={formatIfKnown(totalAverageCount, steps => getLocalisedNumber(Math.round(steps)))}
          caption={t('activity_overview.lifetime_average')}
        />
      </XStack>
      <Separator />
      <XStack gap="$16">
        <Stat
          f={1}
          value={formatIfKnown(count, getLocalisedNumber)}
          unit={hasCount && t('goals.short_unit_steps')}
          caption={period === Period.Week ? t('activity_overview.weekly_total') : t('activity_overview.monthly_total')}
        />
        <Stat
          f={1}
          value={formatIfKnown(count, () => getLengthLocalized(distance.value))}
          unit={hasCount && distance.unit}
          caption={t('activity_overview.total_distance')}
        />
      </XStack>
    </YStack>
  );
}
