import {useCallback} from 'react';

import {useLocale} from '@/i18n';

import {formatNumber} from './formatNumber';

/** Plain numbers in the app's language, with at most three decimals. */
export function useLocalisedNumberFormat() {
  const locale = useLocale();
  const getLocalisedNumber = useCallback((value: number) => formatNumber(value, locale), [locale]);
  return {getLocalisedNumber};
}
