/*
 * Shows a swipeable strip of weeks in which one day can be selected. The parent owns the selected
 * date: presses and swipes only report a new date, and the visible page is derived from the date
 * that comes back. Week starts are computed once for the whole strip, and each page expands its
 * own start into seven day buttons. Pages and buttons are memoised, which pays off only while
 * dates and callbacks keep their identity.
 */
import {isSameDay} from 'date-fns';
import {memo, useMemo} from 'react';

import {useToday} from '@/core/react/today';
import {useDateLocale} from '@/i18n';
import {useFormatDate} from '@/shared/formatting';
import {Stack, SwipePages, Text, XStack, YStack} from '@/ui';
import {getSelectedProps} from '@/ui/controls/getSelectedProps';
import {useVuiConfig} from '@/ui/theme/VexiaThemeProvider';

import {getDaysOfWeek, getPageOfDate, getWeekPages} from './weekPages';

interface CalendarStripProps {
  /** The middle week contains this date. */
  initialDate: Date;
  /** Number of weeks before and after the middle week. */
  weeksNumber: number;
  /**
   * May lie outside the strip's weeks. The nearest page is shown then, without a selected day.
   */
  selectedDate: Date;
  /**
   * Called with the pressed day. After a swipe, called with the first day of the new week, or with `initialDate` in the
   * middle week.
   */
  onSelectedDateChange: (date: Date) => void;
}

export function CalendarStrip({initialDate, weeksNumber, selectedDate, onSelectedDateChange}: CalendarStripProps) {
  const {dateLocale: locale} = useDateLocale();
  // Keep `initialDate` the same object between renders, because a new `Date` for the same day
  // rebuilds all weeks. With `weeksNumber` 2 there are 5 pages, and page 2 is the middle one.
  const weeks = useMemo(() => getWeekPages({initialDate, weeksNumber, locale}), [initialDate, weeksNumber, locale]);
  // Not clamped here, so that a date outside the strip matches no page. Clamping it would pass
  // that date to the first or last page as its selection.
  const selectedPage = getPageOfDate(selectedDate, weeks[0]!);
  return (
    <SwipePages
      count={weeks.length}
      page={Math.min(Math.max(selectedPage, 0), weeks.length - 1)}
      onPageChange={page => onSelectedDateChange(page === weeksNumber ? initialDate : weeks[page]!)}
      renderPage={page => (
        <WeekPage
          week={weeks[page]!}
          selectedDate={page === selectedPage ? selectedDate : null}
          onPressDay={onSelectedDateChange}
        />
      )}
    />
  );
}

interface WeekPageProps {
  /**
   * The first day of the week, at its start.
   */
  week: Date;
  /**
   * Null on all pages but the one with the selected date, so selecting another day in the same
   * week leaves the other pages' props unchanged.
   */
  selectedDate: Date | null;
  onPressDay: (date: Date) => void;
}

const accessibleDateFormat = {format: 'none', weekday: 'long', day: 'numeric', month: 'long'} as const;

const WeekPage = memo(({week, selectedDate, onPressDay}: WeekPageProps) => {
  const {formatDate} = useFormatDate(accessibleDateFormat);
  // Keeps the `Date` objects stable when only the selection changes. Otherwise every button would
  // get a new `date` and render again.
  const days = useMemo(() => getDaysOfWeek(week), [week]);
  return (
    <XStack px="$16">
      {days.map(day => (
        <CalendarStripDayButton
          key={day.getTime()}
          date={day}
          label={formatDate(day)}
          isSelected={selectedDate !== null && isSameDay(day, selectedDate)}
          onPress={onPressDay}
        />
      ))}
    </XStack>
  );
});
// `memo` gets an anonymous function, so the name for developer tools must be set by hand.
WeekPage.displayName = 'WeekPage';

interface CalendarStripDayButtonProps {
  date: Date;
  /** The full date, for screen readers. */
  label: string;
  isSelected: boolean;
  onPress: (date: Date) => void;
}

const CalendarStripDayButton = memo(({date, label, isSelected, onPress}: CalendarStripDayButtonProps) => {
  const {getWeekDayLetter} = useVuiConfig().calendarStrip;
  // Today is only marked while it isn't selected, since the selected background takes precedence
  // below. `useToday` is read in each button, so the mark doesn't depend on the page rendering
  // again.
  const background = isSameDay(date, useToday()) ? '$buttonSecondary' : 'transparent';
  return (
    <Stack
      f={1}
      ai="center"
      py="$8"
      br="$12"
      bg={isSelected ? '$buttonPrimary' : background}
      pressStyle={{bg: '$buttonSecondaryPressed'}}
      accessibilityRole="button"
      {...getSelectedProps(isSelected)}
      onPress={() => onPress(date)}
    >
      {/* A button's accessible name must match its visible text, but an image's can differ. So the full date is on an image. */}
      <YStack role="img" aria-label={label} ai="center" gap="$4">
        <Text
          variant="caption2"
          color={isSelected ? '$textInvertPrimary' : '$textSecondary'}
          maxFontSizeMultiplier={1.5}
        >
          {getWeekDayLetter(date)}
        </Text>
        <Text
          variant="button1Bold"
          color={isSelected ? '$textInvertPrimary' : '$textPrimary'}
          maxFontSizeMultiplier={1.5}
        >
          {String(date.getDate())}
        </Text>
      </YStack>
    </Stack>
  );
});
CalendarStripDayButton.displayName = 'CalendarStripDayButton';
