import {useMemo} from 'react';

import {roundDecimals} from '@/i18n';

import {useMeasurementSystem} from './measurementSystem';
import {measureConverter} from './unitConversion';

type WeightUnit = 'kg' | 'lb';

interface WeightConversion {
  value: number;
  /** The user's own unit unless told otherwise, like `targetUnit`. */
  sourceUnit?: WeightUnit;
  targetUnit?: WeightUnit;
  round?: boolean;
  roundPrecision?: number;
}

/** Body weights between kilograms and the user's unit, both ways. */
export function useWeightConverter() {
  const {isMetric} = useMeasurementSystem();
  return useMemo(() => {
    const ownUnit: WeightUnit = isMetric ? 'kg' : 'lb';
    return {
      /** For `convertWeight`. */
      getWeightUnit: () => ownUnit,
      /** For people. */
      getWeightLabel: () => (isMetric ? 'kg' : 'lbs'),
      convertWeight({
        value,
        sourceUnit = ownUnit,
        targetUnit = ownUnit,
        round = true,
        roundPrecision = 1,
      }: WeightConversion) {
        // Who counts in kilograms has nothing to convert.
        const converted = isMetric ? value : measureConverter(value, sourceUnit, targetUnit);
        return {
          value: round ? roundDecimals(converted, roundPrecision) : converted,
          unit: targetUnit === 'lb' ? 'lbs' : targetUnit,
        };
      },
    };
  }, [isMetric]);
}
