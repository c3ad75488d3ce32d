import {useMemo} from 'react';

import {useLocale, useMobileTranslation} from '@/i18n';

import {formatRelativeDate} from './formatRelativeDate';

/** Short relative texts for lists: see `formatRelativeDate`. */
export function useFormatRelativeDate(options?: {locale?: string}) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const appLocale = useLocale();
  const locale = options?.locale ?? appLocale;
  const yesterday = t('yesterday');
  return useMemo(
    () => ({formatRelativeDate: (date: Date) => formatRelativeDate(date, {locale, yesterday})}),
    [locale, yesterday],
  );
}
