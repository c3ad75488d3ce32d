import {isToday} from 'date-fns';
import {type ComponentType, useCallback, useMemo, useState} from 'react';

import {useToday} from '@/core/react/today';
import {useDateLocale} from '@/i18n';
import {useForgetOvernight} from '@/shared/periods';
import type {SwipePagesProps} from '@/ui/rows/SwipePages';

import {getDayPages, getPageOfDay} from './dayPages';

export interface DayContentProps {
  /** The day's local midnight. */
  date: Date;
  /** For the selected day and the ones beside it. */
  shouldFetch: boolean;
  isCurrentDate: boolean;
}

interface SwipeableContent {
  /** Shows one day. */
  ContentComponent: ComponentType<DayContentProps>;
  /** How far both reach, back and ahead. */
  calendarWeeksNumber?: number;
}

/** A calendar strip and a pager with a page for each day, which follow each other. They show today until a day is picked. */
export function useCalendarStripWithSwipeableContent({ContentComponent, calendarWeeksNumber = 52}: SwipeableContent) {
  const {dateLocale: locale} = useDateLocale();
  const today = useToday();
  const [pickedDate, setPickedDate] = useState<Date | null>(null);
  // Who picks today means it, whichever day that is.
  const pickDate = (date: Date) => setPickedDate(isToday(date) ? null : date);
  useForgetOvernight(useCallback(() => setPickedDate(null), []));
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
