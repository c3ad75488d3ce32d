import {useLocale} from '@/i18n';
import {formatNumber} from '@/shared/formatting';

import {useMeasurementSystem} from './measurementSystem';
import {type LengthUnit, measureConverter} from './unitConversion';

interface LengthDigits {
  maximumFractionDigits?: number;
  minimumFractionDigits?: number;
}

/** Distances in the user's system and language. */
export function useLengthConverter({maximumFractionDigits, minimumFractionDigits}: LengthDigits = {}) {
  const locale = useLocale();
  const {isMetric} = useMeasurementSystem();
  const unitKmOrMi = isMetric ? 'km' : 'mi';
  return {
    unitKmOrMi,
    convertToKmOrMi: (unit: LengthUnit, value: number) => ({
      value: measureConverter(value, unit, unitKmOrMi),
      unit: unitKmOrMi,
    }),
    getLengthLocalized: (value: number) => formatNumber(value, locale, {maximumFractionDigits, minimumFractionDigits}),
  } as const;
}
