/*
 * Checks how a food with nutrients per 100 g becomes an editor item, and how that item moves
 * between units. Foods are mapped to their default or logged amount first, then one item is taken
 * through several units. Expected energies come from the same per-100 g constants, so a conversion
 * passes only if the weight behind its amount is right.
 */
import type {FoodDiaryAmountUnit} from '@/api/schemaTypes.generated';

import {
  convertItemTo100g,
  convertItemToOneOunce,
  convertItemToVolumetricUnit,
  type IngredientEditorItem,
  mapFoodDiaryFoodToIngredientEditorItem as mapFood,
  roundNutrients,
} from './ingredientEditorItem';

const nutrientsPer100g = {protein: 10, carbohydrate: 20, fat: 5, fiber: null};
/**
 * 10 × 4.1 + 20 × 4.1 + 5 × 8.8 = 167, with factors that also fit the energies expected in the
 * nutrition tests.
 */
const KCAL_PER_100G = 167;
const food = (servingUnit: FoodDiaryAmountUnit, gramsPerServing?: number | string) => ({
  servingUnit,
  gramsPerServing,
  nutrientsPer100g,
});

it('starts with one serving and calculates its energy from the macronutrients', () => {
  expect(mapFood(food('serving', '50'))).toEqual({
    amount: 1,
    unitLabel: 'portion',
    unitSize: 50,
    kcal: 83.5,
    nutrients: {protein: 5, carbohydrate: 10, fat: 2.5},
  });
});

// The last column is the weight in grams behind the opened amount. Two tablespoons of a 237 g cup
// are 2 × 237 × 15 / 237 = 30 g. Portions can't become slices, so the logged 3 is dropped and the
// default single portion of 50 g remains. A piece without a weight counts as 1 g.
it.each<[string, ReturnType<typeof food>, number, FoodDiaryAmountUnit, Partial<IngredientEditorItem>, number]>([
  ['servings', food('serving', 50), 3, 'serving', {amount: 3, unitLabel: 'portion'}, 150],
  ['portions', food('serving', 50), 3, 'portion', {amount: 3, unitLabel: 'portion'}, 150],
  ['grams', food('serving', 50), 40, 'gram', {amount: 40, unitLabel: 'gram', unitSize: 1}, 40],
  ['ounces', food('serving', 50), 2, 'ounce', {amount: 2, unitLabel: 'ounce', unitSize: 28.3495}, 56.699],
  ['spoons', food('cup', 237), 2, 'tablespoon', {amount: 2, unitLabel: 'tablespoon', unitSize: expect.closeTo(15)}, 30],
  ['an unknown unit', food('serving', 50), 3, 'slice', {amount: 1, unitLabel: 'portion'}, 50],
  [
    'grams of a food measured in grams',
    food('gram', 100),
    40,
    'gram',
    {amount: 40, unitLabel: 'gram', unitSize: 1},
    40,
  ],
  ['grams of a piece of unknown weight', food('piece'), 100, 'gram', {amount: 100, unitLabel: 'gram'}, 100],
])('opens an entry that was logged in %s', (_name, logged, amount, amountUnit, item, grams) => {
  const opened = mapFood(logged, {amount, amountUnit});
  expect(opened).toMatchObject(item);
  expect(opened.kcal).toBeCloseTo((KCAL_PER_100G * grams) / 100, 9);
  expect(opened.nutrients.protein).toBeCloseTo((nutrientsPer100g.protein * grams) / 100, 9);
});

it('keeps the nutrition per gram when the unit changes', () => {
  const cup = {...mapFood(food('cup', 240)), amount: 1};
  const millilitres = convertItemToVolumetricUnit(cup, 'milliliter');
  // Millilitres restart at an amount of 100, and each weighs 240 g / 237.
  expect(millilitres).toMatchObject({amount: 100, unitSize: expect.closeTo(240 / 237)});
  expect(convertItemToVolumetricUnit(cup, 'tablespoon').unitSize).toBeCloseTo(15.19, 2);
  for (const item of [cup, millilitres, convertItemToOneOunce(millilitres)]) {
    expect(convertItemTo100g(item).kcal).toBeCloseTo(KCAL_PER_100G, 9);
  }
  // A slice has no volume, so there is no ratio to convert with.
  expect(() => convertItemToVolumetricUnit(mapFood(food('slice')), 'cup')).toThrow(RangeError);
});

// Exact binary ties go up, as 0.125 does to 0.13, but 1.115 is stored slightly lower and becomes
// 1.11. The null sugar is dropped, while the missing carbohydrate becomes 0.
it('rounds known nutrients', () => {
  expect(roundNutrients({protein: 1.23456, fat: 0.125, fiber: 1.005, sodium: 1.115, sugarsSum: null})).toEqual({
    protein: 1.23,
    carbohydrate: 0,
    fat: 0.13,
    fiber: 1,
    sodium: 1.11,
  });
  expect(roundNutrients({protein: 1.25}, 1).protein).toBe(1.3);
});
