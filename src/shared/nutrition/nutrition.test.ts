/*
 * Pins down the numbers and texts that nutrition helpers produce: energy from macronutrients,
 * ingredient amounts per measurement system and locale, diary amounts with calories, and scaling
 * by servings. Most cases sit on a rounding edge or use a missing value, since that is where a
 * changed formula shows first.
 */
import {renderHook} from '@testing-library/react-native';

import {FoodDiaryAmountUnit, MeasurementSystem} from '@/api/schemaTypes.generated';

import {calculateEnergy} from './energy';
import {calculateNutrientsByServing, calculateTotalNutrientsFromExistingEntry} from './foodAmounts';
import {prettyIngredientAmount} from './ingredientAmount';
import {useFoodAmountTranslation} from './useFoodAmountTranslation';

it.each([
  // Must match exactly, because stored shopping lists identify meals by this value.
  [{protein: 30, carbohydrate: 50, fat: 10}, 415.99999999999994],
  [{protein: 30, carbohydrate: 45, fat: 12}, 413.09999999999997],
  [{protein: 10, carbohydrate: null}, 41],
])('calculates the energy of %j as %s kcal', (nutrients, energy) => {
  // `toBe` compares every bit. Even adding the same products in another order could change the
  // last digit and fail here. The third row shows that null and missing macronutrients count as 0.
  expect(calculateEnergy(nutrients)).toBe(energy);
});

const {Metric, Imperial} = MeasurementSystem;

it.each([
  [0, Metric, 'en-US', '5g'],
  [7.5, Metric, 'en-US', '10g'],
  [12.5, Metric, 'en-US', '15g'],
  [123, Metric, 'en-US', '125g'],
  [1000, Metric, 'en-US', '1000g'],
  [100, Imperial, 'en-US', '3.5 oz'],
  [56.7, Imperial, 'en-US', '2 oz'],
  [28.3495, Imperial, 'en-US', '1 oz'],
  [28.34, Imperial, 'en-US', '2tbsp'],
  [21.27, Imperial, 'en-US', '2tbsp'],
  [21.26, Imperial, 'en-US', '1tbsp'],
  [7.08, Imperial, 'en-US', '1tsp'],
  [2.37, Imperial, 'de-DE', '1TL'],
  [2, Imperial, 'en-GB', 'Less than a teaspoon'],
  [2, Imperial, 'da-DK', 'Mindre end en teske'],
  [2, Imperial, 'sv-SE', 'En nypa'],
])('formats %s g of an ingredient (%s, %s) as %s', (amount, measurementSystem, locale, text) => {
  expect(prettyIngredientAmount({amount}, {locale, measurementSystem})).toBe(text);
});

// A missing unit reads as grams. 1.1 * 3 is slightly more than 3.3 in binary, so the last row
// fails if the amount isn't rounded before it is formatted.
it.each([
  [1, FoodDiaryAmountUnit.Cup, 119.6, '1 cup • 120 calories'],
  [2, FoodDiaryAmountUnit.Portion, 300, '2 servings • 300 calories'],
  [0.5, FoodDiaryAmountUnit.Slice, 40, '0.5 slices • 40 calories'],
  [1.5, undefined, 80.5, '1.5 grams • 81 calories'],
  [1.1 * 3, FoodDiaryAmountUnit.Piece, 90, '3.3 pieces • 90 calories'],
])('formats %s %s with %s kcal', (amount, unit, kcal, text) => {
  const {result} = renderHook(useFoodAmountTranslation);
  expect(result.current.translateFoodAmount(amount, unit, kcal)).toBe(text);
});

it('multiplies nutrients and removes `__typename`', () => {
  const meal = {__typename: 'Nutrients', protein: 10, fat: null, carbohydrate: 20} as const;
  expect(calculateNutrientsByServing(meal, 1.5)).toEqual({protein: 15, fat: 0, carbohydrate: 30});
  expect(calculateNutrientsByServing(meal, 0)).toEqual({protein: 0, fat: 0, carbohydrate: 0});
});

// From 2 to 3 servings, 200 kcal become 200 / 2 × 3 = 300. An entry with amount 0 can't be
// divided, so its values count as one serving: 200 × 3 = 600.
it.each([
  [2, {amount: 3, kcal: 300, macros: {protein: 15, fat: 7.5, carbohydrate: 30}}],
  [0, {amount: 3, kcal: 600, macros: {protein: 30, fat: 15, carbohydrate: 60}}],
])('scales an entry from %s to 3 servings', (amount, rescaled) => {
  const entry = {amount, kcal: 200, macros: {protein: 10, fat: 5, carbohydrate: 20}};
  expect(calculateTotalNutrientsFromExistingEntry(entry, 3)).toEqual(rescaled);
});
