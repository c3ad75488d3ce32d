/*
 * Checks how search results, earlier diary entries and the quick-add form turn into a picked food,
 * a tuple of food, unit and amount, and how picked foods are counted and become the input of a
 * diary entry. Nearly everything is tested as plain functions on small objects; only the list of
 * added foods runs in a hook, because its callbacks have to work on changing state. The nutrition
 * in a picked food is for its whole amount, and many of the expected numbers follow from that. The
 * language is global state, so the test that changes it also sets it back.
 */
import {act, renderHook} from '@testing-library/react-native';

import {FoodDiaryAmountUnit, FoodDiaryFoodSource, FoodDiaryMealType} from '@/api/schemaTypes.generated';
import {i18n} from '@/i18n';
import {getQuickAddValues} from '@/shared/nutrition';

import {addNewFood, changeUnitCount, createEntryInput, getAddedTotals, sumEntries} from './addedFoods';
import {type PickedFood, pickFoundFood, pickFoundMeal, pickLoggedFood} from './pickedFood';
import {getQuickAddSchema, pickQuickAddedFood} from './quickAdd';
import {useFoodSelectorAddedFoods} from './useFoodSelectorAddedFoods';

const {Cup, Gram, Piece, Serving} = FoodDiaryAmountUnit;
const macros = {protein: 10, fat: 5, carbohydrate: 20};

/**
 * The 200 kcal and the macros are for the whole `amount`, not for 1 of the unit: `pick('Ham', 1.1,
 * Piece)` means that 1.1 pieces have 200 kcal.
 */
const pick = (name: string, amount = 1, unit: FoodDiaryAmountUnit = Serving): PickedFood => [
  {
    name,
    source: FoodDiaryFoodSource.OpenFoodFactsFood,
    metadata: {__typename: 'OpenFoodFactsFoodMetadata', barcode: '5701'},
    kcalForAmount: 200,
    macrosForAmount: macros,
  },
  unit,
  amount,
];

describe('search result', () => {
  // Has complete values for both a serving and 100 g, so a case only overrides what changes the
  // choice. The energy shows which values were used: 250 kcal for the serving, 104 kcal for 100 g.
  const found = {
    __typename: 'FoodDiaryFood',
    id: 'food',
    name: 'Oats',
    servingSize: '1 cup',
    servingUnit: Cup,
    gramsPerServing: 240,
    kcalPerServing: 250,
    kcalPer100g: 104,
    source: FoodDiaryFoodSource.VexiaIngredient,
    nutrientsPerServing: {__typename: 'Nutrients', ...macros},
    nutrientsPer100g: {__typename: 'Nutrients', protein: 4, fat: null, carbohydrate: 8},
    image: null,
    metadata: null,
  } as const;

  // The first four cases keep the serving and differ in how it is measured: by its own unit, by
  // its 240 grams, or as 1 serving if neither is known. In the last two, a 0 or an empty text
  // counts as unknown, so the food falls back to 100 g.
  it.each<[string, Partial<Parameters<typeof pickFoundFood>[0]>, FoodDiaryAmountUnit, number, number]>([
    ['one serving in its unit', {}, Cup, 1, 250],
    ['the grams of a serving without a unit', {servingUnit: null}, Gram, 240, 250],
    ['the grams of a serving measured in grams', {servingUnit: Gram}, Gram, 240, 250],
    ['a serving of unknown unit and weight', {servingUnit: null, gramsPerServing: null}, Serving, 1, 250],
    ['100 g when the energy of a serving is unknown', {kcalPerServing: 0}, Gram, 100, 104],
    ['100 g when the size of a serving is unknown', {servingSize: ''}, Gram, 100, 104],
  ])('is added as %s', (_name, known, unit, amount, kcal) => {
    const [food, pickedUnit, pickedAmount] = pickFoundFood({...found, ...known});
    expect([pickedUnit, pickedAmount, food.kcalForAmount]).toEqual([unit, amount, kcal]);
  });

  // Without a unit, a meal is counted in servings even though its weight of 240 g is known, unlike
  // a food. The nutrition is multiplied by the number of servings: 3 × 250 = 750 kcal.
  it('is added in servings if it is a meal', () => {
    const [food, unit, amount] = pickFoundMeal({...found, servingUnit: null}, 3);
    expect([unit, amount, food.kcalForAmount]).toEqual([Serving, 3, 750]);
    expect(food.macrosForAmount).toEqual({protein: 30, fat: 15, carbohydrate: 60});
  });
});

describe('earlier entry', () => {
  const entry = {
    id: 'entry',
    name: 'Soup',
    amount: 2,
    amountUnit: null,
    kcal: 500,
    macros,
    foodSource: null,
    metadata: null,
  };

  // A new amount scales the energy: 500 kcal for 2 servings are 750 kcal for 3. Without one, the
  // logged energy is kept, even where the amount 0 is replaced by 1. In the last case, 1.1 * 3 is
  // 3.3000000000000003 in floating point and has to come out as 3.3.
  it.each([
    [{}, undefined, Serving, 2, 500],
    [{}, 3, Serving, 3, 750],
    [{amount: 0, amountUnit: Piece}, undefined, Piece, 1, 500],
    [{amount: 1.1 * 3}, undefined, Serving, 3.3, 500],
  ])('with %j and the new amount %s is added as %s %s', (known, chosen, unit, amount, kcal) => {
    const [food, pickedUnit, pickedAmount] = pickLoggedFood({...entry, ...known}, chosen);
    expect([pickedUnit, pickedAmount, food.kcalForAmount]).toEqual([unit, amount, kcal]);
  });
});

it('multiplies the amount of a food by its units but stores the nutrition of one', () => {
  // Each unit of ham is 1.1 pieces, so the amount goes from 1.1 to 2.2 to 3.3 while the food
  // itself keeps its 200 kcal.
  let foods = addNewFood(addNewFood([], pick('Bread'), 'bread'), pick('Ham', 1.1, Piece), 'ham');
  foods = changeUnitCount(changeUnitCount(foods, 'ham', 1), 'ham', 1);
  const ham = foods[1]!;
  expect(ham).toMatchObject({amount: 3.3, unitCount: 3, food: {kcalForAmount: 200}});
  expect(getAddedTotals(ham)).toEqual({kcal: 600, macros: {protein: 30, fat: 15, carbohydrate: 60}});

  const logDate = new Date('2024-03-05T00:00:00.000Z');
  // The entry gets the totals of all three units. `__typename` is dropped from the metadata, which
  // leaves just the barcode.
  expect(createEntryInput(ham, {mealType: FoodDiaryMealType.Lunch, logDate})).toEqual({
    name: 'Ham',
    amount: 3.3,
    amountUnit: 'piece',
    kcal: 600,
    macros: {protein: 30, fat: 15, carbohydrate: 60},
    mealType: 'lunch',
    logDate,
    foodSource: 'openFoodFactsFood',
    metadata: {barcode: '5701'},
  });
  // Neither call changes `foods`, so both start from three units of ham. Bread has a single unit
  // and disappears with it.
  expect(changeUnitCount(foods, 'ham', -1)[1]).toMatchObject({amount: 2.2, unitCount: 2});
  expect(changeUnitCount(foods, 'bread', -1)).toEqual([ham]);
});

it('updates the current list when a screen calls an old callback', () => {
  const {result} = renderHook(useFoodSelectorAddedFoods);
  // Comes from the first render and is never refreshed, like a callback that a screen keeps in its
  // route parameters.
  const opened = result.current;
  act(() => opened.addNewFood(...pick('Bread')));
  act(() => opened.addNewFood(...pick('Bread')));
  const [first, second] = result.current.addedFoods;
  // Picking the same food twice gives two separate items, so the ID can't be derived from the
  // food.
  expect(first!.food.uniqueId).not.toBe(second!.food.uniqueId);
  // The first item goes from one unit to two and back to one, while the second loses its only
  // unit. The result equals `first` only if each call works on the outcome of the one before.
  act(() => {
    opened.addExistingFood(first!.food);
    opened.removeFood(first!.food);
    opened.removeFood(second!.food);
  });
  expect(result.current.addedFoods).toEqual([first]);
});

it('adds up entries without rounding', () => {
  const entries = [
    {kcal: 120.4, macros},
    {kcal: 80.4, macros: null},
    {kcal: null, macros},
  ];
  // 120.4 + 80.4 = 200.8 is rounded to 201. Rounding each entry first would give 120 + 80 = 200.
  expect(Math.round(sumEntries(entries).kcal)).toBe(201);
  expect(sumEntries(entries)).toMatchObject({protein: 20, fat: 10, carbohydrate: 40});
});

describe('quick add', () => {
  // The translation is fixed to English here, so the expected messages don't depend on the current
  // language.
  const schema = getQuickAddSchema(i18n.getFixedT('en-US', 'mobile'));
  const typed = {name: ' Cake ', calories: '250,5', fat: '1,5', carbs: '', protein: '0'};

  it('creates a food', () => {
    expect(pickQuickAddedFood(schema.parse(typed))).toEqual([
      {
        id: 'Cake',
        name: 'Cake',
        source: 'quickAdd',
        metadata: {},
        kcalForAmount: 250.5,
        macrosForAmount: {protein: 0, fat: 1.5, carbohydrate: 0},
      },
      'serving',
      1,
    ]);
  });

  // An undefined message means that the text is accepted. The limit 99999 itself is still valid,
  // and 0,5 is too small because calories start at 1.
  it.each([
    ['name', '  ', 'Required'],
    ['calories', '', 'Required'],
    ['calories', 'many', 'Must be a number'],
    ['calories', '0,5', 'Must be larger than 0'],
    ['calories', '-3', 'Must be larger than 0'],
    ['calories', '99999', undefined],
    ['calories', '100000', 'Must be less than 99,999'],
    ['fat', '1,5,5', 'Must be a number'],
    ['carbs', '100000', 'Must be less than 99,999'],
    ['protein', '-1', "Can't be less than 0"],
  ])('validates the %s "%s" with the message %s', (field, text, message) => {
    const {error} = schema.safeParse({...typed, [field]: text});
    expect(error?.issues[0]?.message).toBe(message);
  });

  it('fills the form with the logged values without floating-point noise', () => {
    const logged = {name: 'Cake', kcal: 250, macros: {protein: 1.1 * 3, fat: null}};
    // The unknown fat is left out and not filled in as 0.
    expect(getQuickAddValues(logged)).toEqual({name: 'Cake', calories: '250', protein: '3.3'});
  });

  // German and Finnish write decimals with a comma, so values formatted for the form must be read
  // back by the same rules. 1234.5 covers numbers long enough for a thousands separator. The
  // energy comes back with two decimals, 12.35, while 1.125 g of fat keeps all three.
  it.each(['en-US', 'de-DE', 'fi-FI'])('parses its own initial values correctly: %s', async language => {
    await i18n.changeLanguage(language);
    const logged = {name: 'Cake', kcal: 12.345, macros: {protein: 1, fat: 1.125, carbohydrate: 1234.5}};
    const reopened = schema.parse(getQuickAddValues(logged));
    // Switched back before the expectation, so a mismatch doesn't leave the tests that follow in
    // another language.
    await i18n.changeLanguage('en-US');
    expect(reopened).toEqual({name: 'Cake', calories: 12.35, protein: 1, fat: 1.125, carbs: 1234.5});
  });
});
