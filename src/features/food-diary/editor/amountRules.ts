import {FoodDiaryAmountUnit} from '@/api/schemaTypes.generated';
import type {useMobileTranslation} from '@/i18n';
import {formatLocaleNumber} from '@/i18n';
import {parseNumberInput} from '@/shared/form';
import {
  convertItemTo100g,
  convertItemToAmount,
  convertItemToOneOunce,
  convertItemToVolumetricUnit,
  type IngredientEditorItem,
  type IngredientUnit,
  isVolumetricUnit,
  roundNutrients,
  VOLUMETRIC_UNITS,
  WEIGHT_UNITS,
} from '@/shared/nutrition';

import {MAX_ENTERED_NUMBER} from '../foods/quickAdd';

type Translate = ReturnType<typeof useMobileTranslation>['t'];

const MIN_AMOUNT = 0.1;

/** Why an amount can't be saved. */
export function getAmountError(text: string, t: Translate) {
  const amount = parseNumberInput(text);
  if (amount === undefined) return t('error.required');
  if (Number.isNaN(amount)) return t('error.must_be_a_number');
  if (amount < MIN_AMOUNT) return t('error.must_be_larger_than_0');
  if (amount > MAX_ENTERED_NUMBER) return t('error.must_be_less_than', {value: MAX_ENTERED_NUMBER});
  return undefined;
}

/** The amount whose nutrition is shown while somebody types: until there is a number, that of one unit. */
export function getShownAmount(text: string) {
  return parseNumberInput(text, {ignoresRest: true}) || 1;
}

/** A food without a unit of its own is counted in servings. */
export const withUnit = (item: IngredientEditorItem) => ({
  ...item,
  unitLabel: item.unitLabel ?? FoodDiaryAmountUnit.Portion,
});
type StartingItem = ReturnType<typeof withUnit>;

/** The units that a food can be brought into: first its own. */
export function getUnits({unitLabel, unitSize}: StartingItem): IngredientUnit[] {
  return [
    ...new Set([
      unitLabel,
      ...(isVolumetricUnit(unitLabel) ? VOLUMETRIC_UNITS : []),
      ...(unitSize ? WEIGHT_UNITS : []),
    ]),
  ];
}

export function getUnitLabel(unit: IngredientUnit, amount: number, {unitLabel, unitSize}: StartingItem, t: Translate) {
  const word = t(`food_amount_unit.${unit}`, {count: amount});
  const isOfKnownWeight = unit === unitLabel && !WEIGHT_UNITS.some(weight => weight === unit) && unitSize;
  return isOfKnownWeight
    ? `${word} (${formatLocaleNumber(unitSize, {isGrouped: false, maximumFractionDigits: 1})} g)`
    : word;
}

/** Weights follow from what is shown; volumes, and the way back, from the food as it was opened. */
export function convertToUnit(unit: IngredientUnit, shown: IngredientEditorItem, start: StartingItem) {
  if (unit === FoodDiaryAmountUnit.Gram) return convertItemTo100g(shown);
  if (unit === FoodDiaryAmountUnit.Ounce) return convertItemToOneOunce(shown);
  if (isVolumetricUnit(unit) && isVolumetricUnit(start.unitLabel)) return convertItemToVolumetricUnit(start, unit);
  if (unit === start.unitLabel) return convertItemToAmount(start, 1);
  throw new Error(`Unit conversion to ${unit} is not supported`);
}

export const roundItem = (item: IngredientEditorItem): IngredientEditorItem => ({
  ...item,
  unitSize: item.unitSize && Number(item.unitSize.toFixed(2)),
  kcal: Math.round(item.kcal),
  nutrients: roundNutrients(item.nutrients),
});

export const formatGrams = (grams: number | undefined) =>
  grams === undefined ? '-' : `${formatLocaleNumber(grams, {maximumFractionDigits: 2})} g`;

export const formatMilligrams = (grams: number | undefined) =>
  grams === undefined ? '-' : `${formatLocaleNumber(Math.round(grams * 1000))} mg`;
