import {addDays} from 'date-fns';
import {type ComponentType, useMemo, useState} from 'react';

import {useDateLocale} from '@/i18n';
import type {SwipePagesProps} from '@/ui/rows/SwipePages.types';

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

/** A calendar strip and a pager with a page for each day, which follow each other. */
export function useCalendarStripWithSwipeableContent({ContentComponent, calendarWeeksNumber = 52}: SwipeableContent) {
  const {dateLocale: locale} = useDateLocale();
  const [initialDate] = useState(() => new Date());
  const [selectedDate, setSelectedDate] = useState(initialDate);
  const days = useMemo(
    () => getDayPages({date: initialDate, weeksNumber: calendarWeeksNumber, locale}),
    [initialDate, calendarWeeksNumber, locale],
  );
  const selectedPage = getPageOfDay(selectedDate, days);

  const pagerProps: SwipePagesProps = {
    count: days.length,
    page: selectedPage,
    onPageChange: page => setSelectedDate(addDays(initialDate, page - getPageOfDay(initialDate, days))),
    renderPage: page => (
      <ContentComponent
        date={days[page]!}
        shouldFetch={Math.abs(page - selectedPage) < 2}
        isCurrentDate={page === selectedPage}
      />
    ),
  };
  const calendarStripProps = {
    initialDate,
    weeksNumber: calendarWeeksNumber,
    selectedDate,
    onSelectedDateChange: setSelectedDate,
  };
  return {selectedDate, calendarStripProps, pagerProps};
}
