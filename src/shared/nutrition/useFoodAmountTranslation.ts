import {useCallback} from 'react';

import {FoodDiaryAmountUnit} from '@/api/schemaTypes.generated';
import {useMobileTranslation, writeNumber} from '@/i18n';
import {stripFloatNoise} from '@/shared/measurement';

/** Words an amount of food with its energy: "2 slices • 160 calories". */
export function useFoodAmountTranslation() {
  const {t} = useMobileTranslation();
  const translateFoodAmount = useCallback(
    (count: number, unit: FoodDiaryAmountUnit | null | undefined, kcal: number) => {
      const amount = stripFloatNoise(count);
      const unitWord = t(`food_amount_unit.${unit ?? FoodDiaryAmountUnit.Gram}`, {count: amount});
      return `${writeNumber(amount)} ${unitWord} • ${t('food_diary.kcal', {count: Math.round(kcal)})}`;
    },
    [t],
  );
  return {translateFoodAmount};
}
