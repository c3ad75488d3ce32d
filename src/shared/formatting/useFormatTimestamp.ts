import {differenceInCalendarDays, isSameWeek, isSameYear} from 'date-fns';
import {useCallback} from 'react';

import {useToday} from '@/core/react/today';
import {useDateLocale, useMessengerTranslation} from '@/i18n';

import type {DateFields} from './formatDateFields';
import {useFormatDate} from './useFormatDate';

/** Parts that are set to undefined are left out. */
export interface TimestampOptions extends Pick<DateFields, 'hour' | 'minute' | 'day' | 'month' | 'year' | 'weekday'> {
  /** Shows "Today" and "Yesterday", alone or with the time. */
  relativeTodayAndYesterday?: 'label' | 'label-time';
}

/** Keeps fields that are explicitly undefined. */
const pick = (options: TimestampOptions, names: (keyof DateFields)[]): DateFields =>
  Object.fromEntries(Object.entries(options).filter(([name]) => names.includes(name as keyof DateFields)));

const noOptions = {};
const recentDays = ['today', 'yesterday'] as const;

/**
 * Formats a date for a conversation: the time for today, the weekday and time for this week, otherwise the date. With stable
 * `options`, `formatTimestamp` only changes at midnight, so memoized rows re-render then.
 */
export function useFormatTimestamp(options: TimestampOptions = noOptions) {
  const {t} = useMessengerTranslation();
  const {dateLocale} = useDateLocale();
  const {formatDate} = useFormatDate();
  const today = useToday();

  const formatTimestamp = useCallback(
    (date: Date | string | number, callOptions: TimestampOptions = noOptions) => {
      const all = {...options, ...callOptions};
      const mode = callOptions.relativeTodayAndYesterday ?? options.relativeTodayAndYesterday;
      const day = recentDays[differenceInCalendarDays(today, date)];
      if (day && mode === 'label') return t(day);
      if (day && mode === 'label-time') {
        return t(`${day}_time`, {time: formatDate(date, {format: 'time', ...pick(callOptions, ['hour', 'minute'])})});
      }
      const time = pick(all, ['hour', 'minute']);
      if (day === 'today') return formatDate(date, {format: 'time', ...time});
      if (isSameWeek(date, today, {locale: dateLocale})) {
        return formatDate(date, {format: 'time', weekday: all.weekday ?? 'short', ...time});
      }
      const year = isSameYear(date, today) ? {} : ({year: 'numeric'} as const);
      return formatDate(date, {format: 'datetime', ...year, ...pick(all, ['day', 'month', 'year']), ...time});
    },
    [options, t, dateLocale, formatDate, today],
  );
  return {formatTimestamp};
}
