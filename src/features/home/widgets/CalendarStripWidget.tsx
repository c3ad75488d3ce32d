import {useAtom} from 'jotai';
import {useCallback, useEffect} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useNavigationScreen} from '@/core/analytics/useNavigationScreen';
import {useToday} from '@/core/react/today';
import {useFormatDate} from '@/shared/formatting';
import {CalendarStrip, todayScreenStore, useForgetOvernight, widgetDateAtom} from '@/shared/periods';
import {capitalize, Text, YStack} from '@/ui';

const WEEKS_AROUND = 10;
const heading = {format: 'none', weekday: 'long', day: 'numeric', month: 'long'} as const;

/** Picks the day that the Today screen's widgets show. */
export function CalendarStripWidget() {
  const today = useToday();
  const [pickedDate, pickDate] = useAtom(widgetDateAtom, {store: todayScreenStore});
  const selectedDate = pickedDate ?? today;
  const {formatDate} = useFormatDate(heading);
  const {trackEvent} = useAnalyticsTracker();
  const {pageOrScreen} = useNavigationScreen();
  const forget = useCallback(() => pickDate(null), [pickDate]);
  useForgetOvernight(forget);
  // The store outlives the login, whose screens go with it.
  useEffect(() => forget, [forget]);

  const selectDate = useCallback(
    (date: Date) => {
      pickDate(date);
      trackEvent({feature: 'Calendar', action: 'DateChanged', pageOrScreen});
    },
    [pickDate, trackEvent, pageOrScreen],
  );

  return (
    <YStack gap="$16">
      <Text variant="subtitle2" mx="$16" aria-live="polite">
        {capitalize(formatDate(selectedDate))}
      </Text>
      <CalendarStrip
        initialDate={today}
        weeksNumber={WEEKS_AROUND}
        selectedDate={selectedDate}
        onSelectedDateChange={selectDate}
      />
    </YStack>
  );
}
