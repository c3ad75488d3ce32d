import {useCallback} from 'react';

import {useLocale} from '@/i18n';

import {fetchScannedFood} from './openFoodFacts';

/** `fetchFood(barcode)` looks a packaged food up. It never fails: nothing was found then. */
export function useBarcodeFood() {
  const locale = useLocale();
  const fetchFood = useCallback((barcode: string) => fetchScannedFood(barcode, locale), [locale]);
  return {fetchFood};
}
