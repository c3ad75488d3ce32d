/*
 * Puts a calendar strip, with the month of the selected day above it, on top of pages that each
 * show one day. A single hook holds the selected date and supplies the props of both the strip and
 * the pager, which keeps the two together. It draws the pages with Day, which adds the callback
 * from the route.
 */
import {useFormatDate} from '@/shared/formatting';
import {useParams} from '@/shared/navigation';
import {CalendarStrip} from '@/shared/periods';
import {StatusBar} from '@/shared/screen';
import {capitalize, SwipePages, Text, YStack} from '@/ui';

import {FoodDiaryDayPage} from './FoodDiaryDayPage';
import {type DayContentProps, useCalendarStripWithSwipeableContent} from './useCalendarStripWithSwipeableContent';

const monthName = {format: 'date', month: 'long', day: undefined} as const;

export function FoodDiaryScreen() {
  const {formatDate} = useFormatDate(monthName);
  const {selectedDate, calendarStripProps, pagerProps} = useCalendarStripWithSwipeableContent({
    ContentComponent: Day,
  });
  return (
    <YStack f={1} bg="$surfaceSecondary">
      <StatusBar />
      <YStack pt="$4" pb="$8" gap="$8" bg="$surfacePrimary" borderBottomWidth={1} borderBottomColor="$borderPrimary">
        <Text variant="subtitle1" mx="$16" aria-live="polite">
          {capitalize(formatDate(selectedDate))}
        </Text>
        <CalendarStrip {...calendarStripProps} />
      </YStack>
      <SwipePages {...pagerProps} />
    </YStack>
  );
}

/**
 * Declared outside the screen, so that it stays the same component: React mounts a component anew
 * when its type changes.
 */
const Day = (props: DayContentProps) => (
  <FoodDiaryDayPage {...props} onFoodLogged={useParams('FoodDiaryScreen')?.onFoodLogged} />
);
