import {isSameWeek, isToday} from 'date-fns';
import {useAtom} from 'jotai';
import {useCallback, useState} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useNavigationScreen} from '@/core/analytics/useNavigationScreen';
import {useDateLocale} from '@/i18n';
import {useFormatDate} from '@/shared/formatting';
import {CalendarStrip, todayScreenStore, widgetDateAtom} from '@/shared/periods';
import {capitalize, Text, YStack} from '@/ui';

const WEEKS_AROUND = 10;
const heading = {format: 'none', weekday: 'long', day: 'numeric', month: 'long'} as const;

/** Picks the day that the Today screen's widgets show. */
export function CalendarStripWidget() {
  const [selectedDate, setSelectedDate] = useAtom(widgetDateAtom, {store: todayScreenStore});
  const [{initialDate, wasToday}] = useState(() => ({initialDate: selectedDate, wasToday: isToday(selectedDate)}));
  const {dateLocale: locale} = useDateLocale();
  const {formatDate} = useFormatDate(heading);
  const {trackEvent} = useAnalyticsTracker();
  const {pageOrScreen} = useNavigationScreen();

  const selectDate = useCallback(
    (date: Date) => {
      // The way back to the first week leads to its initial day, which is today until midnight. Then another one is.
      const now = new Date();
      const isBackToToday = date === initialDate && wasToday && isSameWeek(date, now, {locale});
      setSelectedDate(isBackToToday ? now : date);
      trackEvent({feature: 'Calendar', action: 'DateChanged', pageOrScreen});
    },
    [initialDate, wasToday, locale, setSelectedDate, trackEvent, pageOrScreen],
  );

  return (
    <YStack gap="$16">
      <Text variant="subtitle2" mx="$16" aria-live="polite">
        {capitalize(formatDate(selectedDate))}
      </Text>
      <CalendarStrip
        initialDate={initialDate}
        weeksNumber={WEEKS_AROUND}
        selectedDate={selectedDate}
        onSelectedDateChange={selectDate}
      />
    </YStack>
  );
}
