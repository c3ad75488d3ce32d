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

/** In grams, as given by the food's source. */
export type FoodNutrients = Macros & Partial<Record<OtherNutrient, number | null>>;

/** In grams. Unknown values are missing, except for macronutrients, which default to 0. */
type IngredientNutrients = Record<keyof Macros, number> & Partial<Record<OtherNutrient, number>>;

/** A food in the amount that is being edited. */
export interface IngredientEditorItem {
  amount: number;
  unitLabel: IngredientUnit | null | undefined;
  /** The weight of one unit in grams. */
  unitSize?: number;
  /** For the whole amount, like `nutrients`. */
  kcal: number;
  nutrients: IngredientNutrients;
}

function mapNutrientsWithCallback(nutrients: FoodNutrients, convert: (grams: number) => number) {
  const known = Object.entries(nutrients).filter((entry): entry is [string, number] => typeof entry[1] === 'number');
  const mapped = Object.fromEntries(known.map(([name, grams]) => [name, convert(grams)]));
  return {protein: 0, carbohydrate: 0, fat: 0, ...mapped} as IngredientNutrients;
}

/** Rounds the binary value, so 1.005 becomes 1. Round only after adding up. */
export const roundNutrients = (nutrients: FoodNutrients, decimals = 2) =>
  mapNutrientsWithCallback(nutrients, grams => Number(grams.toFixed(decimals)));

const convertContent = ({kcal, nutrients}: IngredientEditorItem, convert: (value: number) => number) => ({
  kcal: convert(kcal),
  nutrients: mapNutrientsWithCallback(nutrients, convert),
});

export const convertItemToAmount = (item: IngredientEditorItem, amount: number): IngredientEditorItem => ({
  ...item,
  ...convertContent(item, value => (value / item.amount) * amount),
  amount,
});

/** Units with unknown weight count as 1 g. */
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

/** Grams and millilitres start at 100. */
const getDefaultAmount = (unit: IngredientUnit | null | undefined) =>
  unit === FoodDiaryAmountUnit.Gram || unit === FoodDiaryAmountUnit.Milliliter ? 100 : 1;

export function convertItemToVolumetricUnit(item: IngredientEditorItem, unit: VolumetricUnit): IngredientEditorItem {
  if (!isVolumetricUnit(item.unitLabel)) throw new RangeError(`No volume in ${item.unitLabel}`);
  const ratio = millilitersPerUnit[unit] / millilitersPerUnit[item.unitLabel];
  const amount = getDefaultAmount(unit);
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

/** The editor's initial values: the food's own unit, or the logged amount and unit. */
export function mapFoodDiaryFoodToIngredientEditorItem(food: DiaryFood, logged?: LoggedAmount): IngredientEditorItem {
  const unitLabel = getIngredientUnit(food.servingUnit);
  // For foods measured in grams, `gramsPerServing` is the weight of a serving, not of the unit.
  const unitSize = unitLabel === FoodDiaryAmountUnit.Gram ? 1 : Number(food.gramsPerServing) || 1;
  const amount = getDefaultAmount(unitLabel);
  const nutrients = mapNutrientsWithCallback(food.nutrientsPer100g ?? {}, grams => (grams / 100) * (unitSize * amount));
  const item = {amount, unitLabel, unitSize, kcal: getTotalCaloriesForMacroNutrients(nutrients), nutrients};

  const converted = logged && convertItemToUnit(item, getIngredientUnit(logged.amountUnit));
  return converted ? convertItemToAmount(converted, logged.amount) : item;
}

/** Undefined if the units can't be converted, such as portions to slices. */
function convertItemToUnit(item: IngredientEditorItem, unit: IngredientUnit | null | undefined) {
  if (unit === item.unitLabel) return item;
  if (unit === FoodDiaryAmountUnit.Gram) return convertItemTo100g(item);
  if (unit === FoodDiaryAmountUnit.Ounce) return convertItemToOneOunce(item);
  if (isVolumetricUnit(unit) && isVolumetricUnit(item.unitLabel)) return convertItemToVolumetricUnit(item, unit);
  return undefined;
}
