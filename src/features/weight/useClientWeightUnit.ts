import {useMemo} from 'react';

import {useWeightConverter} from '@/shared/measurement';

export function useClientWeightUnit() {
  const converter = useWeightConverter();
  return useMemo(
    () => ({
      /** Rounded to one decimal. */
      toClientUnit: (kilograms: number) => converter.convertWeight({value: kilograms, sourceUnit: 'kg'}).value,
      /** Not rounded, or the weight would change when it's displayed. */
      toKilograms: (weight: number) => converter.convertWeight({value: weight, targetUnit: 'kg', round: false}).value,
      /** "kg" or "lb", for lists and charts. */
      unit: converter.getWeightUnit(),
      /** "kg" or "lbs", for forms and cards. */
      unitLabel: converter.getWeightLabel(),
    }),
    [converter],
  );
}
