import {useMemo} from 'react';

import {roundDecimals} from '@/i18n';

import {useMeasurementSystem} from './measurementSystem';
import {measureConverter} from './unitConversion';

type WeightUnit = 'kg' | 'lb';

interface WeightConversion {
  value: number;
  /** Both units default to the user's. */
  sourceUnit?: WeightUnit;
  targetUnit?: WeightUnit;
  round?: boolean;
  roundPrecision?: number;
}

export function useWeightConverter() {
  const {isMetric} = useMeasurementSystem();
  return useMemo(() => {
    const userUnit: WeightUnit = isMetric ? 'kg' : 'lb';
    return {
      /** The unit to pass to `convertWeight`. */
      getWeightUnit: () => userUnit,
      /** The unit to display. */
      getWeightLabel: () => (isMetric ? 'kg' : 'lbs'),
      convertWeight({
        value,
        sourceUnit = userUnit,
        targetUnit = userUnit,
        round = true,
        roundPrecision = 1,
      }: WeightConversion) {
        // Metric users see and enter kilograms, so there is nothing to convert.
        const converted = isMetric ? value : measureConverter(value, sourceUnit, targetUnit);
        return {
          value: round ? roundDecimals(converted, roundPrecision) : converted,
          unit: targetUnit === 'lb' ? 'lbs' : targetUnit,
        };
      },
    };
  }, [isMetric]);
}
