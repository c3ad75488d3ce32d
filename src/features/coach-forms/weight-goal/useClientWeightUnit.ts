import {useMemo} from 'react';

import {useWeightConverter} from '@/shared/measurement';

/** Body weights between the kilograms of the server and the unit of the client. */
export function useClientWeightUnit() {
  const converter = useWeightConverter();
  return useMemo(
    () => ({
      /** As it is shown: with one decimal. */
      toOwnUnit: (kilograms: number) => converter.convertWeight({value: kilograms, sourceUnit: 'kg'}).value,
      toKilograms: (weight: number, {round = false} = {}) =>
        converter.convertWeight({value: weight, targetUnit: 'kg', round}).value,
      /** "kg" or "lb", in lists and charts. */
      unit: converter.getWeightUnit(),
      /** "kg" or "lbs", in forms and on cards. */
      unitLabel: converter.getWeightLabel(),
    }),
    [converter],
  );
}
