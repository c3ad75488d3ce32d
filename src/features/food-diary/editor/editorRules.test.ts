/*
 * Checks the amount rules without rendering anything, using English texts and a food with fixed
 * nutrients. `open` builds the item as the editor first sees it, including the fallback unit from
 * `withUnit`. The nutrients come to 167 kcal per 100 g, from which the expected energies below
 * follow.
 */
import {FoodDiaryAmountUnit} from '@/api/schemaTypes.generated';
import {i18n} from '@/i18n';
import {mapFoodDiaryFoodToIngredientEditorItem as mapFood} from '@/shared/nutrition';

import {
  convertToUnit,
  formatGrams,
  formatMilligrams,
  getAmountError,
  getDisplayedAmount,
  getUnitLabel,
  getUnits,
  roundItem,
  withUnit,
} from './amountRules';

const t = i18n.getFixedT('en-US', 'mobile');
const nutrientsPer100g = {protein: 10, carbohydrate: 20, fat: 5};
const open = (servingUnit: FoodDiaryAmountUnit | null, gramsPerServing?: number) =>
  withUnit(mapFood({servingUnit, gramsPerServing, nutrientsPer100g}));

// Each row holds the text, its error and the amount used for display. A rejected 0.05 is still
// displayed as typed, while empty text, 0 and "abc" fall back to 1.
it.each([
  ['1,5', undefined, 1.5],
  ['0.1', undefined, 0.1],
  ['99999', undefined, 99_999],
  ['', 'Required', 1],
  ['0', 'Must be larger than 0', 1],
  ['0,05', 'Must be larger than 0', 0.05],
  ['100000', 'Must be less than 99,999', 100_000],
  ['2abc', 'Must be a number', 2],
  ['abc', 'Must be a number', 1],
])('validates the amount "%s" with the message %s and displays values for %s', (text, message, shown) => {
  expect(getAmountError(text, t)).toBe(message);
  expect(getDisplayedAmount(text)).toBe(shown);
});

// The amount decides between singular and plural and doesn't change the weight in brackets. A food
// without a unit is counted in portions, whose English label is "serving" as well.
it.each<[FoodDiaryAmountUnit | null, number | undefined, number, string[]]>([
  ['serving', 30, 1, ['serving (30 g)', 'gram', 'ounce']],
  ['serving', 30.25, 2, ['servings (30.3 g)', 'grams', 'ounces']],
  ['cup', 240, 1, ['cup (240 g)', 'milliliter', 'tablespoon', 'teaspoon', 'gram', 'ounce']],
  ['gram', 50, 1, ['gram', 'ounce']],
  [null, 30, 1, ['serving (30 g)', 'gram', 'ounce']],
])('lists the units of a food measured in %s (%s g) for the amount %s: %j', (unit, grams, amount, labels) => {
  const start = open(unit, grams);
  expect(getUnits(start).map(one => getUnitLabel(one, amount, start, t))).toEqual(labels);
});

it('converts weights from the current values, and volumes and the original unit from the initial ones', () => {
  const start = open('cup', 240);
  // Differs from the start item, as if it had been edited. A cup of 240 g has 400.8 kcal, so this
  // one has 801.6 kcal in 480 g, which is 167 per 100 g.
  const shown = {...start, amount: 1, kcal: start.kcal * 2, unitSize: 480};
  expect(convertToUnit('gram', shown, start)).toMatchObject({amount: 100, kcal: expect.closeTo(167)});
  // A cup counts as 237 ml. Converting the displayed item instead of the initial one would give
  // 480 / 237.
  expect(convertToUnit('milliliter', shown, start)).toMatchObject({amount: 100, unitSize: expect.closeTo(240 / 237)});
  expect(convertToUnit('cup', shown, start)).toMatchObject({amount: 1, kcal: start.kcal});
  expect(() => convertToUnit('slice', shown, start)).toThrow('Unit conversion to slice is not supported');
});

it('rounds the edited item', () => {
  const item = {...open('serving', 50), unitSize: 240 / 237};
  // 50 g has half of 167 kcal, and 83.5 rounds up to 84.
  expect(roundItem(item)).toMatchObject({kcal: 84, unitSize: 1.01, nutrients: {protein: 5, fat: 2.5}});
  expect(roundItem({...item, unitSize: undefined}).unitSize).toBeUndefined();
});

it.each([
  [1.115, '1.12 g', '1,115 mg'],
  [2.5, '2.5 g', '2,500 mg'],
  [undefined, '-', '-'],
])('formats %s g of a nutrient as %s or %s', (grams, inGrams, inMilligrams) => {
  expect(formatGrams(grams)).toBe(inGrams);
  expect(formatMilligrams(grams)).toBe(inMilligrams);
});
