import {lastDayOfWeek, startOfDay, startOfWeek} from 'date-fns';
import {useMemo} from 'react';

import {useToday} from '@/core/react/today';
import {useDateLocale} from '@/i18n';
import {getEndOfDay} from '@/shared/dates';

const interval = (start: Date, end: Date) => ({from: start.toISOString(), to: end.toISOString()});

/** A day always has the same interval, so that its query hits the cache. */
export const getDayInterval = (day: Date | string | number) => interval(startOfDay(day), getEndOfDay(day));

/** The day and the week that contain `date`. Default: today. */
export function useDateInterval(date?: Date) {
  const {dateLocale: locale} = useDateLocale();
  const today = useToday();
  const day = startOfDay(date ?? today).getTime();
  return useMemo(
    () => ({
      weekInterval: interval(startOfWeek(day, {locale}), getEndOfDay(lastDayOfWeek(day, {locale}))),
      dayInterval: getDayInterval(day),
    }),
    [day, locale],
  );
}
