/*
 * Formats a date's month in the given locale, or else the app's. The callback stays stable, so
 * `useXAxisLabels` can depend on it.
 */
import {useCallback} from 'react';

import {useLocale} from '@/i18n';
import {formatDateFields} from '@/shared/formatting';

export function useLocalisedMonthName(locale?: string, month: 'short' | 'long' | 'numeric' = 'short') {
  const appLocale = useLocale();
  const getMonthName = useCallback(
    (date: Date) => formatDateFields(date, {month}, locale ?? appLocale),
    [appLocale, locale, month],
  );
  return {getMonthName};
}
