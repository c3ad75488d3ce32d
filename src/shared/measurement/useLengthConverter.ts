/*
 * Converts lengths to kilometres or miles, depending on the user's system, and formats numbers for
 * the locale.
 */
import {formatLocaleNumber} from '@/i18n';

import {useMeasurementSystem} from './measurementSystem';
import {type LengthUnit, measureConverter} from './unitConversion';

interface LengthDigits {
  maximumFractionDigits?: number;
  minimumFractionDigits?: number;
}

export function useLengthConverter(digits: LengthDigits = {}) {
  const {isMetric} = useMeasurementSystem();
  const unitKmOrMi = isMetric ? 'km' : 'mi';
  return {
    unitKmOrMi,
    // Doesn't round: `digits` affects only `getLengthLocalized`, which formats the number as given
    // and converts nothing.
    convertToKmOrMi: (unit: LengthUnit, value: number) => ({
      value: measureConverter(value, unit, unitKmOrMi),
      unit: unitKmOrMi,
    }),
    getLengthLocalized: (value: number) => formatLocaleNumber(value, digits),
  } as const;
}
