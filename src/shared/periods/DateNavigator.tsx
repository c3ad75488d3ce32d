/*
 * Shows a week or month between two arrow buttons that step to the previous or next one. The range
 * belongs to the parent: each press computes a neighbouring range and reports it, and the label
 * changes once that range is passed back in.
 */
import {useToday} from '@/core/react/today';
import {useMobileTranslation} from '@/i18n';
import {useFormatDate} from '@/shared/formatting';
import {IconButton, Text, XStack, YStack} from '@/ui';

import {type DateRange, moveRange, Period} from './dateRanges';

interface DateNavigatorProps {
  /**
   * Should span one whole `period`, as the label and the steps take that for granted.
   */
  range: DateRange;
  period: Period;
  onRangeChange: (range: DateRange) => void;
}

/**
 * Start and end are formatted separately, so a year can appear on just one of them, as in "Dec 28,
 * 2026 - Jan 3".
 */
const dayAndMonth = {month: 'short', hour: undefined, minute: undefined} as const;

/** The user can't go past the current week or month. */
export function DateNavigator({range, period, onRangeChange}: DateNavigatorProps) {
  const {t} = useMobileTranslation();
  const {formatDate} = useFormatDate(dayAndMonth);
  const [start, end] = range;
  // The end is the last moment of its day, so the final day still counts as current. Only the end
  // is compared, which relies on the range not starting after today.
  const includesToday = useToday() <= end;
  const currentLabel = period === Period.Week ? t('activity_overview.this_week') : t('activity_overview.this_month');
  return (
    <XStack ai="center" jc="center" gap="$24">
      <IconButton
        size="sm"
        icon="ChevronLeftIcon"
        aria-label={t('workouts.previuos')}
        onPress={() => onRangeChange(moveRange(range, period, -1))}
      />
      <YStack miw={160} ai="center">
        <Text variant="subtitle2Bold" ta="center" aria-live="polite">
          {includesToday ? currentLabel : `${formatDate(start)} - ${formatDate(end)}`}
        </Text>
      </YStack>
      <IconButton
        size="sm"
        icon="ChevronRightIcon"
        aria-label={t('common.next')}
        disabled={includesToday}
        onPress={() => onRangeChange(moveRange(range, period, 1))}
      />
    </XStack>
  );
}
