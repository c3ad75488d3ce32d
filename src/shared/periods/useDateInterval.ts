import {endOfDay, endOfWeek, isSameDay, startOfDay, startOfWeek} from 'date-fns';
import {useCallback, useMemo, useState} from 'react';

import {useAppStateEffect} from '@/core/useAppStateEffect';
import {useDateLocale} from '@/i18n';

import {lookAgain, watchDay} from './watchedDay';

const interval = (start: Date, end: Date) => ({from: start.toISOString(), to: end.toISOString()});

/**
 * The day and the week around a date, now without one, as queries send them. When the app comes back on another day, a
 * date that was today moves with it.
 */
export function useDateInterval(date?: Date) {
  const {dateLocale} = useDateLocale();
  const [given, setGiven] = useState(date);
  const [day, setDay] = useState(() => watchDay(date ?? new Date()));
  if (date && !(given && isSameDay(date, given))) {
    setGiven(date);
    setDay(watchDay(date));
  }
  useAppStateEffect({onForeground: useCallback(() => setDay(lookAgain), [])});

  return useMemo(
    () => ({
      weekInterval: interval(startOfWeek(day.date, {locale: dateLocale}), endOfWeek(day.date, {locale: dateLocale})),
      dayInterval: interval(startOfDay(day.date), endOfDay(day.date)),
    }),
    [day, dateLocale],
  );
}
