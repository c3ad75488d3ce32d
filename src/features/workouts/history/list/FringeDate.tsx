/*
 * Draws a narrow, centred date column: the short weekday from the app's formatter, put in capitals
 * by the text style, above the day of the month without a leading zero.
 */
import {getDate} from 'date-fns';

import {useFormatDate} from '@/shared/formatting';
import {YStack} from '@/ui';
import {LegacyText} from '@/ui/legacy';

/** A day beside what was done on it: "MON" above "4". */
export function FringeDate({date}: {date: string}) {
  const {formatDate} = useFormatDate();
  return (
    <YStack w="$64" pt="$12" ai="center">
      <LegacyText variant="caption" color="text.secondaryText" textTransform="uppercase">
        {formatDate(date, {format: 'none', weekday: 'short'})}
      </LegacyText>
      <LegacyText variant="h5">{String(getDate(date))}</LegacyText>
    </YStack>
  );
}
