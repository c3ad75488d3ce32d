/*
 * Holds the rules behind the amount field: validating text, listing and labelling units,
 * converting an item, and formatting its values. Typed text is read strictly for the error but
 * leniently for the displayed values, so "2abc" is an error and still shows values for 2. The unit
 * functions expect a start item from `withUnit`, so they can rely on its unit being set.
 */
import {FoodDiaryAmountUnit} from '@/api/schemaTypes.generated';
import {formatLocaleNumber, type Translate} from '@/i18n';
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

/**
 * Inclusive: 0.1 is accepted, while 0.05 gets the same message as 0.
 */
const MIN_AMOUNT = 0.1;

/**
 * Returns undefined for a valid amount. NaN has to be handled before the limits, because both
 * comparisons are false for it and "abc" would pass as valid.
 */
export function getAmountError(text: string, t: Translate) {
  const amount = parseNumberInput(text);
  if (amount === undefined) return t('error.required');
  if (Number.isNaN(amount)) return t('error.must_be_a_number');
  if (amount < MIN_AMOUNT) return t('error.must_be_larger_than_0');
  if (amount > MAX_ENTERED_NUMBER) return t('error.must_be_less_than', {value: MAX_ENTERED_NUMBER});
  return undefined;
}

/** The amount for which nutrition values are displayed while the user types. Defaults to one unit. */
export function getDisplayedAmount(text: string) {
  // With `||` instead of `??`, a typed 0 falls back to one unit just like empty text.
  return parseNumberInput(text, {allowTrailingText: true}) || 1;
}

/** Foods without a unit are counted in portions. */
export const withUnit = (item: IngredientEditorItem) => ({
  ...item,
  unitLabel: item.unitLabel ?? FoodDiaryAmountUnit.Portion,
});
type InitialItem = ReturnType<typeof withUnit>;

/** The food's own unit comes first. */
export function getUnits({unitLabel, unitSize}: InitialItem): IngredientUnit[] {
  // The set removes the food's own unit where a list repeats it, so a cup of known weight gives
  // cup, milliliter, tablespoon, teaspoon, gram, ounce. Weights need `unitSize`, the grams in one
  // unit.
  return [
    ...new Set([
      unitLabel,
      ...(isVolumetricUnit(unitLabel) ? VOLUMETRIC_UNITS : []),
      ...(unitSize ? WEIGHT_UNITS : []),
    ]),
  ];
}

export function getUnitLabel(unit: IngredientUnit, amount: number, {unitLabel, unitSize}: InitialItem, t: Translate) {
  const label = t(`food_amount_unit.${unit}`, {count: amount});
  // The weight belongs to the food's own unit, so other units don't show it. Grams and ounces are
  // left out because they already are weights.
  const hasKnownWeight = unit === unitLabel && !WEIGHT_UNITS.some(weight => weight === unit) && unitSize;
  return hasKnownWeight
    ? `${label} (${formatLocaleNumber(unitSize, {isGrouped: false, maximumFractionDigits: 1})} g)`
    : label;
}

/** Converts weights from the current values, but volumes and the original unit from the food as it was opened. */
export function convertToUnit(unit: IngredientUnit, displayed: IngredientEditorItem, start: InitialItem) {
  // Weights are handled first, so a food measured in grams is also converted from the displayed
  // values.
  if (unit === FoodDiaryAmountUnit.Gram) return convertItemTo100g(displayed);
  if (unit === FoodDiaryAmountUnit.Ounce) return convertItemToOneOunce(displayed);
  if (isVolumetricUnit(unit) && isVolumetricUnit(start.unitLabel)) return convertItemToVolumetricUnit(start, unit);
  if (unit === start.unitLabel) return convertItemToAmount(start, 1);
  throw new Error(`Unit conversion to ${unit} is not supported`);
}

/**
 * An undefined `unitSize` stays undefined, while 240 / 237 becomes 1.01.
 */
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
