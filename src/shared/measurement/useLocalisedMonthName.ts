import {useCallback} from 'react';

import {useLocale} from '@/i18n';
import {formatDateFields} from '@/shared/formatting';

/** Names of months as the axis of a chart has them: in the app's language unless told otherwise. */
export function useLocalisedMonthName(locale?: string, month: 'short' | 'long' | 'numeric' = 'short') {
  const appLocale = useLocale();
  const getMonthName = useCallback(
    (date: Date) => formatDateFields(date, {month}, locale ?? appLocale),
    [appLocale, locale, month],
  );
  return {getMonthName};
}
