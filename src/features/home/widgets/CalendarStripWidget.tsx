/*
 * Shows the selected day as a heading above a strip of weeks, and shares the choice with Today's
 * other widgets through `todayScreenStore`. Null in the store stands for today, so without a
 * choice the heading moves on with the date. The choice is cleared after a night away and when the
 * widget unmounts.
 */
import {useAtom} from 'jotai';
import {useCallback, useEffect} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useNavigationScreen} from '@/core/analytics/useNavigationScreen';
import {useToday} from '@/core/react/today';
import {useFormatDate} from '@/shared/formatting';
import {CalendarStrip, todayScreenStore, useResetOvernight, widgetDateAtom} from '@/shared/periods';
import {capitalize, Text, YStack} from '@/ui';

/**
 * On each side of the current week, which makes 21 pages in all.
 */
const WEEKS_AROUND = 10;
const heading = {format: 'none', weekday: 'long', day: 'numeric', month: 'long'} as const;

/** Selects the day for the widgets of the Today screen. */
export function CalendarStripWidget() {
  const today = useToday();
  // The store is named explicitly, so this works without a provider around the widget.
  const [pickedDate, setPickedDate] = useAtom(widgetDateAtom, {store: todayScreenStore});
  const selectedDate = pickedDate ?? today;
  const {formatDate} = useFormatDate(heading);
  const {trackEvent} = useAnalyticsTracker();
  const {pageOrScreen} = useNavigationScreen();
  // This has to stay the same function between renders. It is also the cleanup of the effect
  // below, which would otherwise run after a render and wipe the day just picked.
  const clearDate = useCallback(() => setPickedDate(null), [setPickedDate]);
  useResetOvernight(clearDate);
  // The store isn't cleared on logout, but this component unmounts.
  useEffect(() => clearDate, [clearDate]);

  // Only the user's choices come through here. Resets use `clearDate`, so they aren't tracked.
  const selectDate = useCallback(
    (date: Date) => {
      setPickedDate(date);
      trackEvent({feature: 'Calendar', action: 'DateChanged', pageOrScreen});
    },
    [setPickedDate, trackEvent, pageOrScreen],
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
