/*
 * Binds the locale, the translated word for yesterday and the current time to formatRelativeDate,
 * so that callers pass just a date; the memo keeps the function's identity until one of the three
 * changes.
 */
import {useMemo} from 'react';

import {useNow} from '@/core/react/today';
import {useLocale, useMobileTranslation} from '@/i18n';

import {formatRelativeDate} from './formatRelativeDate';

export function useFormatRelativeDate(options?: {locale?: string}) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const appLocale = useLocale();
  const locale = options?.locale ?? appLocale;
  const yesterday = t('yesterday');
  const now = useNow();
  return useMemo(
    () => ({formatRelativeDate: (date: Date) => formatRelativeDate(date, {locale, yesterday, now})}),
    [locale, yesterday, now],
  );
}
