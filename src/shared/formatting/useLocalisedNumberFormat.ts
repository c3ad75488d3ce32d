import {useCallback} from 'react';

import {formatNumber, useLocale} from '@/i18n';

/** Plain numbers in the app's language, with at most two decimals. */
export function useLocalisedNumberFormat() {
  const locale = useLocale();
  const getLocalisedNumber = useCallback(
    (value: number) => formatNumber(value, locale, {maximumFractionDigits: 2}),
    [locale],
  );
  return {getLocalisedNumber};
}
