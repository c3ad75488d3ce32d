import {FoodDiaryAmountUnit} from '@/api/schemaTypes.generated';

import {getTotalCaloriesForMacroNutrients, type Macros} from './energy';
import {
  GRAMS_PER_OUNCE,
  type IngredientUnit,
  isVolumetricUnit,
  millilitersPerUnit,
  type VolumetricUnit,
} from './ingredientUnits';

type OtherNutrient =
  'saturatedFatSum' | 'polyunsaturatedFatSum' | 'transFatSum' | 'cholesterol' | 'sugarsSum' | 'fiber' | 'sodium';

/** Grams, as a food's source gives them. */
export type FoodNutrients = Macros & Partial<Record<OtherNutrient, number | null>>;

/** Grams. What the source doesn't know is missing, save the macronutrients. */
type IngredientNutrients = Record<keyof Macros, number> & Partial<Record<OtherNutrient, number>>;

/** An amount of a food while somebody chooses it. */
export interface IngredientEditorItem {
  amount: number;
  unitLabel: IngredientUnit | null | undefined;
  /** Grams in one unit. */
  unitSize?: number;
  /** Of the whole amount, like the nutrients. */
  kcal: number;
  nutrients: IngredientNutrients;
}

function mapNutrientsWithCallback(nutrients: FoodNutrients, step: (grams: number) => number) {
  const known = Object.entries(nutrients).filter((entry): entry is [string, number] => typeof entry[1] === 'number');
  const mapped = Object.fromEntries(known.map(([name, grams]) => [name, step(grams)]));
  return {protein: 0, carbohydrate: 0, fat: 0, ...mapped} as IngredientNutrients;
}

/** Rounds the number as the machine holds it: 1.005 lies just below the half and becomes 1. Add up first, then round. */
export const roundNutrients = (nutrients: FoodNutrients, decimals = 2) =>
  mapNutrientsWithCallback(nutrients, grams => Number(grams.toFixed(decimals)));

/** Applies one step to the energy and to every nutrient. */
const convertContent = ({kcal, nutrients}: IngredientEditorItem, step: (value: number) => number) => ({
  kcal: step(kcal),
  nutrients: mapNutrientsWithCallback(nutrients, step),
});

export const convertItemToAmount = (item: IngredientEditorItem, amount: number): IngredientEditorItem => ({
  ...item,
  ...convertContent(item, value => (value / item.amount) * amount),
  amount,
});

/** A unit of unknown weight counts as a gram. */
const getValuePer100g = (value: number, {amount, unitSize}: IngredientEditorItem) =>
  (value / amount) * (100 / (unitSize || 1));

export const convertItemTo100g = (item: IngredientEditorItem): IngredientEditorItem => ({
  ...item,
  ...convertContent(item, value => getValuePer100g(value, item)),
  amount: 100,
  unitLabel: FoodDiaryAmountUnit.Gram,
  unitSize: 1,
});

export const convertItemToOneOunce = (item: IngredientEditorItem): IngredientEditorItem => ({
  ...item,
  ...convertContent(item, value => getValuePer100g(value, item) * (GRAMS_PER_OUNCE / 100)),
  amount: 1,
  unitLabel: FoodDiaryAmountUnit.Ounce,
  unitSize: GRAMS_PER_OUNCE,
});

/** Small units are offered by the hundred. */
const getFirstAmount = (unit: IngredientUnit | null | undefined) =>
  unit === FoodDiaryAmountUnit.Gram || unit === FoodDiaryAmountUnit.Milliliter ? 100 : 1;

/** From one measure of volume to another. */
export function convertItemToVolumetricUnit(item: IngredientEditorItem, unit: VolumetricUnit): IngredientEditorItem {
  if (!isVolumetricUnit(item.unitLabel)) throw new RangeError(`No volume in ${item.unitLabel}`);
  const ratio = millilitersPerUnit[unit] / millilitersPerUnit[item.unitLabel];
  const amount = getFirstAmount(unit);
  return {
    ...item,
    ...convertContent(item, value => (value / item.amount) * ratio * amount),
    amount,
    unitLabel: unit,
    unitSize: item.unitSize && item.unitSize * ratio,
  };
}

interface DiaryFood {
  servingUnit?: FoodDiaryAmountUnit | null;
  gramsPerServing?: number | string | null;
  nutrientsPer100g?: FoodNutrients | null;
}

interface LoggedAmount {
  amount: number;
  amountUnit?: FoodDiaryAmountUnit | null;
}

const getIngredientUnit = (unit: FoodDiaryAmountUnit | null | undefined) =>
  unit === FoodDiaryAmountUnit.Serving ? FoodDiaryAmountUnit.Portion : unit;

/** A food as the editor first shows it: in its own unit, or in the amount and unit in which it was logged. */
export function mapFoodDiaryFoodToIngredientEditorItem(food: DiaryFood, logged?: LoggedAmount): IngredientEditorItem {
  const unitLabel = getIngredientUnit(food.servingUnit);
  // A food that is counted in grams gives those of a whole serving.
  const unitSize = unitLabel === FoodDiaryAmountUnit.Gram ? 1 : Number(food.gramsPerServing) || 1;
  const amount = getFirstAmount(unitLabel);
  const nutrients = mapNutrientsWithCallback(food.nutrientsPer100g ?? {}, grams => (grams / 100) * (unitSize * amount));
  const item = {amount, unitLabel, unitSize, kcal: getTotalCaloriesForMacroNutrients(nutrients), nutrients};

  const converted = logged && convertItemToUnit(item, getIngredientUnit(logged.amountUnit));
  return converted ? convertItemToAmount(converted, logged.amount) : item;
}

/** Nothing for a unit that says nothing about the item's own, such as slices of a food that is counted in portions. */
function convertItemToUnit(item: IngredientEditorItem, unit: IngredientUnit | null | undefined) {
  if (unit === item.unitLabel) return item;
  if (unit === FoodDiaryAmountUnit.Gram) return convertItemTo100g(item);
  if (unit === FoodDiaryAmountUnit.Ounce) return convertItemToOneOunce(item);
  if (isVolumetricUnit(unit) && isVolumetricUnit(item.unitLabel)) return convertItemToVolumetricUnit(item, unit);
  return undefined;
}
