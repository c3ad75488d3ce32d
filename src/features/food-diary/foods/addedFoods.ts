import type {FoodDiaryAmountUnit, FoodDiaryEntryCreateInput, FoodDiaryMealType} from '@/api/schemaTypes.generated';
import {stripFloatNoise} from '@/shared/measurement';
import {calculateNutrientsByServing, completeMacros, type Macros} from '@/shared/nutrition';

import type {FoodMacros, FoodWithAmount, PickedFood} from './pickedFood';

/** A food that was picked but not logged yet, once or several times. */
export interface AddedFood {
  /** Contains the nutrition of one unit and never changes. */
  food: FoodWithAmount & {uniqueId: string};
  /** The total of all units. */
  amount: number;
  amountUnit: FoodDiaryAmountUnit;
  unitCount: number;
}

export const addNewFood = (
  foods: readonly AddedFood[],
  [food, amountUnit, amount]: PickedFood,
  uniqueId: string,
): AddedFood[] => [...foods, {food: {...food, uniqueId}, amount, amountUnit, unitCount: 1}];

/** Removes the food along with its last unit. */
export const changeUnitCount = (foods: readonly AddedFood[], uniqueId: string, change: 1 | -1): AddedFood[] =>
  foods.flatMap(added => {
    if (added.food.uniqueId !== uniqueId) return [added];
    const unitCount = added.unitCount + change;
    const amount = stripFloatNoise((added.amount / added.unitCount) * unitCount);
    return unitCount > 0 ? [{...added, unitCount, amount}] : [];
  });

export const getAddedTotals = ({food, unitCount}: AddedFood): {kcal: number; macros: FoodMacros} => ({
  kcal: food.kcalForAmount * unitCount,
  macros: calculateNutrientsByServing(food.macrosForAmount, unitCount),
});

export interface DiarySlot {
  mealType: FoodDiaryMealType;
  /** Midnight UTC of the day on the user's calendar: `getStartOfDateInUTC`. */
  logDate: Date;
}

export function createEntryInput(added: AddedFood, {mealType, logDate}: DiarySlot): FoodDiaryEntryCreateInput {
  const {food, amount, amountUnit} = added;
  const {kcal, macros} = getAddedTotals(added);
  const {__typename, ...metadata} = food.metadata;
  return {
    name: food.name,
    amount: stripFloatNoise(amount),
    amountUnit,
    kcal,
    macros: completeMacros(macros),
    mealType,
    logDate,
    foodSource: food.source,
    metadata,
  };
}

interface LoggedNutrition {
  kcal: number | null;
  macros: Macros | null;
}

/** Not rounded, so totals can be added up first. */
export function sumEntries(entries: readonly LoggedNutrition[]) {
  const total = {kcal: 0, protein: 0, fat: 0, carbohydrate: 0};
  for (const {kcal, macros} of entries) {
    total.kcal += kcal ?? 0;
    total.protein += macros?.protein ?? 0;
    total.fat += macros?.fat ?? 0;
    total.carbohydrate += macros?.carbohydrate ?? 0;
  }
  return total;
}
