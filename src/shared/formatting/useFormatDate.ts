/*
 * Provides a date formatter and the start of the current week, both tied to the app's language and
 * to today's date. `formatDate` merges four layers, each overriding the one before: the account's
 * clock, the preset for the format, the hook's options and the call's options. `formatDateFields`
 * then turns the merged fields into text.
 */
import {useQuery} from '@apollo/client/react';
import {isSameYear, startOfWeek} from 'date-fns';
import {useCallback, useMemo} from 'react';

import {UseFormatDate_LocaleDocument} from '@/api/operations/shared/FormatDate.generated';
import {useUser} from '@/core/login/UserContext';
import {useToday} from '@/core/react/today';
import {useDateLocale, useLocale} from '@/i18n';

import {type DateFields, formatDateFields} from './formatDateFields';

export type DateFormat = 'date' | 'time' | 'datetime' | 'weekday' | 'none';

export interface FormatDateOptions extends DateFields {
  format?: DateFormat;
}

const time = {hour: 'numeric', minute: 'numeric'} as const;

function presetFields(format: DateFormat, date: Date | string | number, today: Date): DateFields {
  // The year is shown only if it isn't the current one: during 2027, a date in 2026 gets it.
  const year = isSameYear(date, today) ? undefined : 'numeric';
  switch (format) {
    case 'date':
      return {day: 'numeric', month: 'short', year};
    case 'time':
      return time;
    case 'datetime':
      return {...time, day: 'numeric', month: 'numeric', year};
    case 'weekday':
      return {weekday: 'long'};
    case 'none':
      return {};
  }
}

/**
 * One shared object, since `options` is a dependency of `formatDate`: a new `{}` as the default
 * would change the function on every render.
 */
const noOptions = {};

/**
 * Dates and times in the app's language. The clock has 12 hours only for accounts whose locale on the server is "en-US",
 * whatever the display language.
 */
export function useFormatDate(options: FormatDateOptions & {locale?: string} = noOptions) {
  const appLocale = useLocale();
  const today = useToday();
  const {isAuthenticated} = useUser();
  const {data} = useQuery(UseFormatDate_LocaleDocument, {skip: !isAuthenticated, fetchPolicy: 'cache-first'});
  // While the query is loading this is "h23", so a time can change its form once the locale
  // arrives.
  const hourCycle = isAuthenticated && data?.me?.locale === 'en-US' ? 'h12' : 'h23';

  const formatDate = useCallback(
    (date: Date | string | number, callOptions: FormatDateOptions = noOptions) => {
      // `locale` is taken out here because it isn't a date field. It can be set for the hook but
      // not for a single call.
      const {locale = appLocale, format: hookFormat = 'datetime', ...hookFields} = options;
      // A call's format replaces the preset, but the hook's fields still apply on top: with `year:
      // 'numeric'` on the hook, a call for "time" shows the year too.
      const {format = hookFormat, ...callFields} = callOptions;
      return formatDateFields(
        date,
        {hourCycle, ...presetFields(format, date, today), ...hookFields, ...callFields},
        locale,
      );
    },
    [appLocale, hourCycle, options, today],
  );
  return {formatDate};
}

/** Midnight on the first day of this week. */
export function useStartOfWeek() {
  const {dateLocale} = useDateLocale();
  const today = useToday();
  return useMemo(() => startOfWeek(today, {locale: dateLocale}), [today, dateLocale]);
}
