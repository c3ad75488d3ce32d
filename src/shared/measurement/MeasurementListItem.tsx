/*
 * Renders one measurement as a row: the month above the day on the left, then the value with its
 * unit, and the source at the right. The month and the day come from the same date, formatted
 * twice with the other parts switched off.
 */
import {formatLocaleNumber} from '@/i18n';
import {useFormatDate} from '@/shared/formatting';
import {Separator, Text, XStack, YStack} from '@/ui';
import {getScaledFlexWrap} from '@/ui/text/textScale';

interface MeasurementListItemProps {
  date: Date | string;
  /**
   * A number is formatted for the locale, while a string is shown as it is, so the caller must
   * format it first.
   */
  value: number | string;
  unit: string;
  source?: string | null;
  hideBorder?: boolean;
  /**
   * Without it, the row has no button role either.
   */
  onPress?: () => void;
}

export function MeasurementListItem({date, value, unit, source, hideBorder, onPress}: MeasurementListItemProps) {
  // Each call below sets the unwanted date parts to undefined to override the base format.
  const {formatDate} = useFormatDate({format: 'date'});
  return (
    <YStack px="$4" onPress={onPress} accessibilityRole={onPress && 'button'} pressStyle={{opacity: 0.6}}>
      <XStack py="$16" gap={20} ai="center">
        <YStack miw={32}>
          <Text variant="caption1" color="$textSecondary" textTransform="uppercase" ta="center">
            {formatDate(date, {month: 'short', day: undefined, year: undefined})}
          </Text>
          <Text variant="subtitle1Bold" ta="center">
            {formatDate(date, {day: 'numeric', month: undefined, year: undefined})}
          </Text>
        </YStack>
        <XStack f={1} columnGap="$8" ai="baseline" jc="space-between" flexWrap={getScaledFlexWrap()}>
          <XStack gap="$4" ai="baseline">
            <Text variant="subtitle1Bold">{typeof value === 'number' ? formatLocaleNumber(value) : value}</Text>
            <Text variant="subtitle1">{unit}</Text>
          </XStack>
          <Text variant="caption1" color="$textSecondary" ta="right" fg={1} fs={1}>
            {source}
          </Text>
        </XStack>
      </XStack>
      {!hideBorder && <Separator />}
    </YStack>
  );
}
