import {isToday} from 'date-fns';
import {type ComponentType, useCallback, useMemo, useState} from 'react';

import {useToday} from '@/core/react/today';
import {useDateLocale} from '@/i18n';
import {useResetOvernight} from '@/shared/periods';
import type {SwipePagesProps} from '@/ui/rows/SwipePages';

import {getDayPages, getPageOfDay} from './dayPages';

export interface DayContentProps {
  /** Local midnight. */
  date: Date;
  /** True for the selected day and its neighbours. */
  shouldFetch: boolean;
  isCurrentDate: boolean;
}

interface SwipeableContent {
  ContentComponent: ComponentType<DayContentProps>;
  /** The number of weeks before and after the current one. */
  calendarWeeksNumber?: number;
}

/** Keeps a calendar strip and a pager with one page per day in sync. They show today until the user picks a day. */
export function useCalendarStripWithSwipeableContent({ContentComponent, calendarWeeksNumber = 52}: SwipeableContent) {
  const {dateLocale: locale} = useDateLocale();
  const today = useToday();
  const [pickedDate, setPickedDate] = useState<Date | null>(null);
  // Picking today follows the calendar past midnight.
  const pickDate = (date: Date) => setPickedDate(isToday(date) ? null : date);
  useResetOvernight(useCallback(() => setPickedDate(null), []));
  const selectedDate = pickedDate ?? today;
  const days = useMemo(
    () => getDayPages({date: today, weeksNumber: calendarWeeksNumber, locale}),
    [today, calendarWeeksNumber, locale],
  );
  const selectedPage = getPageOfDay(selectedDate, days);

  const pagerProps: SwipePagesProps = {
    count: days.length,
    page: selectedPage,
    onPageChange: page => pickDate(days[page]!),
    renderPage: page => (
      <ContentComponent
        date={days[page]!}
        shouldFetch={Math.abs(page - selectedPage) < 2}
        isCurrentDate={page === selectedPage}
      />
    ),
  };
  const calendarStripProps = {
    initialDate: today,
    weeksNumber: calendarWeeksNumber,
    selectedDate,
    onSelectedDateChange: pickDate,
  };
  return {selectedDate, calendarStripProps, pagerProps};
}
