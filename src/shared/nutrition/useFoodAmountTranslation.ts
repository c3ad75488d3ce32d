/*
 * Turns a count, a unit and optionally calories into translated text for display.
 */
import {FoodDiaryAmountUnit} from '@/api/schemaTypes.generated';
import {roundDecimals, useMobileTranslation} from '@/i18n';
import {formatAmount} from '@/shared/measurement';

/** Formats amounts: "2 slices", or "2 slices • 160 calories". */
export function useFoodAmountTranslation() {
  const {t} = useMobileTranslation();
  const translateAmount = (count: number, unit: FoodDiaryAmountUnit | null | undefined) => {
    // The rounded number serves both as the text and as the plural's `count`, so the two can't
    // disagree.
    const amount = roundDecimals(count, 2);
    return `${formatAmount(amount)} ${t(`food_amount_unit.${unit ?? FoodDiaryAmountUnit.Gram}`, {count: amount})}`;
  };
  // Calories are shown whole, so 80.5 becomes 81.
  const translateFoodAmount = (count: number, unit: FoodDiaryAmountUnit | null | undefined, kcal: number) =>
    `${translateAmount(count, unit)} • ${t('food_diary.kcal', {count: Math.round(kcal)})}`;
  return {translateAmount, translateFoodAmount};
}
