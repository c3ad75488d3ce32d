/*
 * Turns two fixed tables, foods and meals, into the records used by the food diary, meal plans and
 * shopping lists. Calories and meal nutrition are calculated from the values for 100 g, so a
 * change in the food table carries through to everything built from it. Records refer to each
 * other by ids derived from names: a meal computes the same food and category ids that createFoods
 * and createShoppingCategories give out. Names therefore have to be spelled the same in both
 * tables.
 */
import {idOf} from '../ids';
import {picture} from '../pictures';
import type {FoodDiaryFood, Meal, Nutrients, ShoppingCategory} from '../resolverTypes.generated';

/** Typical values for 100 g, rounded. */
const FOODS: [
  name: string,
  category: string,
  protein: number,
  carbohydrate: number,
  fat: number,
  fiber: number,
  piece?: number,
][] = [
  ['Rolled oats', 'Grains and bread', 13, 60, 7, 10],
  ['Wholegrain bread', 'Grains and bread', 10, 41, 4, 7, 40],
  ['Brown rice, cooked', 'Grains and bread', 2.7, 23, 1, 1.8],
  ['Wholegrain pasta, cooked', 'Grains and bread', 5.5, 27, 1, 4],
  ['Quinoa, cooked', 'Grains and bread', 4.4, 21, 1.9, 2.8],
  ['Greek yoghurt', 'Dairy and eggs', 9, 4, 2, 0],
  ['Milk, low fat', 'Dairy and eggs', 3.5, 4.8, 1.5, 0],
  ['Egg', 'Dairy and eggs', 12.5, 0.7, 9.7, 0, 55],
  ['Cottage cheese', 'Dairy and eggs', 12, 3, 4, 0],
  ['Feta', 'Dairy and eggs', 14, 4, 21, 0],
  ['Chicken breast', 'Meat and fish', 23, 0, 1.9, 0, 150],
  ['Salmon fillet', 'Meat and fish', 20, 0, 13, 0, 125],
  ['Tuna in water', 'Meat and fish', 25, 0, 1, 0],
  ['Lean minced beef', 'Meat and fish', 21, 0, 8, 0],
  ['Tofu', 'Meat and fish', 14, 2, 8, 1.5],
  ['Banana', 'Fruit and vegetables', 1.1, 20, 0.3, 2.6, 120],
  ['Apple', 'Fruit and vegetables', 0.3, 12, 0.2, 2.4, 140],
  ['Blueberries', 'Fruit and vegetables', 0.7, 12, 0.3, 2.4],
  ['Broccoli', 'Fruit and vegetables', 3, 4, 0.4, 3],
  ['Spinach', 'Fruit and vegetables', 2.9, 1.5, 0.4, 2.2],
  ['Tomato', 'Fruit and vegetables', 0.9, 2.9, 0.2, 1.2, 110],
  ['Sweet potato', 'Fruit and vegetables', 1.6, 18, 0.1, 3, 200],
  ['Avocado', 'Fruit and vegetables', 2, 2, 15, 7, 140],
  ['Bell pepper', 'Fruit and vegetables', 1, 5, 0.3, 2, 150],
  ['Chickpeas', 'Pantry', 8, 20, 2.6, 7],
  ['Red lentils, dry', 'Pantry', 24, 50, 2, 11],
  ['Peanut butter', 'Pantry', 25, 13, 50, 6],
  ['Almonds', 'Pantry', 21, 9, 50, 12],
  ['Olive oil', 'Pantry', 0, 0, 100, 0],
  ['Dark chocolate', 'Pantry', 8, 35, 43, 11],
];

const round = (value: number) => Math.round(value * 10) / 10;
/**
 * Counts 4 kcal per gram of protein and carbohydrate and 9 per gram of fat; fibre adds nothing.
 * Rolled oats give 4 * 13 + 4 * 60 + 9 * 7 = 355. Missing values count as 0.
 */
export const kcalOf = ({protein, carbohydrate, fat}: Nutrients) =>
  Math.round(4 * (protein ?? 0) + 4 * (carbohydrate ?? 0) + 9 * (fat ?? 0));

/**
 * Fills in what the table lacks by fixed shares: a quarter of the fat is saturated and a fifth of
 * the carbohydrate is sugar. Oats with 60 g of carbohydrate get 12 g of sugar. Cholesterol and
 * sodium are the same constants for every food and meal.
 */
const nutrients = (protein: number, carbohydrate: number, fat: number, fiber: number): Nutrients => ({
  protein: round(protein),
  carbohydrate: round(carbohydrate),
  fat: round(fat),
  fiber: round(fiber),
  saturatedFatSum: round(fat * 0.25),
  cholesterol: 0,
  sugarsSum: round(carbohydrate * 0.2),
  sodium: 0.1,
});

/**
 * Multiplies each number and rounds it to one decimal; other values pass through unchanged. Null
 * or undefined gives an empty object. An egg of 55 g has factor 0.55, so 12.5 g of protein becomes
 * 6.9.
 */
export function scale(of: Nutrients | null | undefined, factor: number): Nutrients {
  return Object.fromEntries(
    Object.entries(of ?? {}).map(([name, amount]) => [
      name,
      typeof amount === 'number' ? round(amount * factor) : amount,
    ]),
  );
}

export const createFoods = (): FoodDiaryFood[] =>
  FOODS.map(([name, , protein, carbohydrate, fat, fiber, piece]) => {
    // The id depends on the name alone. Renaming a food changes its id, and the meals that use it
    // must be renamed along with it.
    const id = idOf(`food ${name}`);
    const per100g = nutrients(protein, carbohydrate, fat, fiber);
    // Foods without a piece weight are served per 100 g, so their serving values equal those for
    // 100 g.
    const gramsPerServing = piece ?? 100;
    // Wholegrain bread has 240 kcal per 100 g and a piece of 40 g, which makes 240 * 40 / 100 = 96
    // kcal per serving.
    return {
      id,
      name,
      servingSize: piece ? `1 piece (${piece} g)` : '100 g',
      servingUnit: piece ? 'piece' : 'gram',
      gramsPerServing,
      kcalPerServing: Math.round((kcalOf(per100g) * gramsPerServing) / 100),
      kcalPer100g: kcalOf(per100g),
      nutrientsPerServing: scale(per100g, gramsPerServing / 100),
      nutrientsPer100g: per100g,
      source: 'vexiaIngredient',
      metadata: {__typename: 'VexiaIngredientMetadata', id},
      image: null,
    };
  });

/**
 * The Set keeps each category once, in the order of its first appearance in FOODS, so moving rows
 * there can change the order of the shopping list. The five categories get 0 to 4, and the default
 * 'Everything else' follows with 5.
 */
export const createShoppingCategories = (): ShoppingCategory[] =>
  [...new Set(FOODS.map(([, category]) => category)), 'Everything else'].map((name, order) => ({
    id: idOf(`category ${name}`),
    name,
    order,
    isDefault: name === 'Everything else',
  }));

export type MealTime = 'Breakfast' | 'Lunch' | 'Dinner' | 'Snack';
/**
 * A closed list, so a misspelled tag in MEALS does not compile. Food names are plain strings and
 * have no such check.
 */
type Tag =
  MealTime | 'Vegetarian' | 'High protein' | 'Quick' | 'Contains nuts' | 'Contains lactose' | 'Contains gluten';

/**
 * The one place that forms tag ids. Code that looks up meals by tag should go through it to get
 * matching ids.
 */
export const tagId = (tag: string) => idOf(`tag ${tag}`);

/**
 * Amounts are in grams, also for foods counted in pieces: two eggs are written as 110. The steps
 * carry no numbers, as createMeals adds them.
 */
const MEALS: [
  name: string,
  tags: Tag[],
  minutes: number,
  ingredients: [food: string, grams: number][],
  steps: string[],
][] = [
  [
    'Overnight oats with blueberries',
    ['Breakfast', 'Vegetarian', 'Quick', 'Contains gluten', 'Contains lactose'],
    5,
    [
      ['Rolled oats', 50],
      ['Greek yoghurt', 150],
      ['Milk, low fat', 100],
      ['Blueberries', 80],
    ],
    [
      'Stir everything but the berries together in a jar.',
      'Leave it in the fridge overnight.',
      'Top with the berries.',
    ],
  ],
  [
    'Eggs on toast with avocado',
    ['Breakfast', 'Vegetarian', 'Quick', 'Contains gluten'],
    10,
    [
      ['Egg', 110],
      ['Wholegrain bread', 80],
      ['Avocado', 60],
      ['Tomato', 80],
    ],
    ['Toast the bread.', 'Fry the eggs gently.', 'Mash the avocado onto the toast and put the eggs on top.'],
  ],
  [
    'Banana yoghurt bowl',
    ['Breakfast', 'Vegetarian', 'Quick', 'Contains nuts', 'Contains lactose'],
    5,
    [
      ['Greek yoghurt', 200],
      ['Banana', 120],
      ['Almonds', 15],
      ['Rolled oats', 25],
    ],
    ['Slice the banana over the yoghurt.', 'Sprinkle with oats and almonds.'],
  ],
  [
    'Chicken and quinoa salad',
    ['Lunch', 'High protein'],
    25,
    [
      ['Chicken breast', 150],
      ['Quinoa, cooked', 150],
      ['Spinach', 50],
      ['Tomato', 100],
      ['Feta', 30],
    ],
    [
      'Fry the chicken for six minutes on each side and slice it.',
      'Toss quinoa, spinach and tomato.',
      'Top with chicken and feta.',
    ],
  ],
  [
    'Tuna wrap with cottage cheese',
    ['Lunch', 'High protein', 'Quick', 'Contains gluten', 'Contains lactose'],
    10,
    [
      ['Tuna in water', 120],
      ['Wholegrain bread', 80],
      ['Cottage cheese', 80],
      ['Bell pepper', 75],
    ],
    ['Mix tuna and cottage cheese.', 'Spread it, add the pepper and roll up.'],
  ],
  [
    'Red lentil soup',
    ['Lunch', 'Vegetarian'],
    30,
    [
      ['Red lentils, dry', 70],
      ['Tomato', 150],
      ['Sweet potato', 100],
      ['Olive oil', 5],
    ],
    ['Cook everything in half a litre of water for 20 minutes.', 'Blend half of it and season well.'],
  ],
  [
    'Salmon with broccoli and rice',
    ['Dinner', 'High protein'],
    25,
    [
      ['Salmon fillet', 125],
      ['Broccoli', 200],
      ['Brown rice, cooked', 150],
      ['Olive oil', 5],
    ],
    ['Bake the salmon for 12 minutes at 200 °C.', 'Steam the broccoli for five minutes.', 'Serve on the rice.'],
  ],
  [
    'Beef and bean chilli',
    ['Dinner', 'High protein'],
    35,
    [
      ['Lean minced beef', 130],
      ['Chickpeas', 100],
      ['Tomato', 200],
      ['Bell pepper', 100],
      ['Brown rice, cooked', 100],
    ],
    ['Brown the beef.', 'Add everything else and simmer for 20 minutes.'],
  ],
  [
    'Tofu stir-fry with peanut sauce',
    ['Dinner', 'Vegetarian', 'Contains nuts'],
    20,
    [
      ['Tofu', 180],
      ['Broccoli', 150],
      ['Bell pepper', 100],
      ['Peanut butter', 20],
      ['Brown rice, cooked', 120],
    ],
    [
      'Fry the tofu until golden.',
      'Add the vegetables for four minutes.',
      'Stir the peanut butter with a little hot water and fold it in.',
    ],
  ],
  [
    'Pasta with chicken and spinach',
    ['Dinner', 'High protein', 'Contains gluten'],
    20,
    [
      ['Wholegrain pasta, cooked', 200],
      ['Chicken breast', 120],
      ['Spinach', 80],
      ['Olive oil', 8],
    ],
    ['Fry the chicken in strips.', 'Add pasta and spinach until the leaves give in.'],
  ],
  [
    'Apple with peanut butter',
    ['Snack', 'Vegetarian', 'Quick', 'Contains nuts'],
    2,
    [
      ['Apple', 140],
      ['Peanut butter', 15],
    ],
    ['Cut the apple into wedges and dip.'],
  ],
  [
    'Cottage cheese with tomato',
    ['Snack', 'Vegetarian', 'High protein', 'Quick', 'Contains lactose'],
    3,
    [
      ['Cottage cheese', 150],
      ['Tomato', 110],
    ],
    ['Season with pepper and serve.'],
  ],
];

/** Meals whose nutrition follows from their ingredients. */
export function createMeals(): Meal[] {
  // Indexes the rows by name for the lookups below. If two rows shared a name, the later one would
  // win.
  const foods = new Map(FOODS.map(food => [food[0], food]));
  return MEALS.map(([name, tags, minutes, ingredients, steps]) => {
    // Adds up one column of FOODS over all ingredients, where 2 to 5 are protein, carbohydrate,
    // fat and fibre. Apple with peanut butter has 0.3 * 140 / 100 + 25 * 15 / 100 = 4.17 g of
    // protein, rounded to 4.2 later. An unknown food adds 0 instead of failing. Moving a column in
    // FOODS means changing these positions too.
    const total = (column: 2 | 3 | 4 | 5) =>
      ingredients.reduce((sum, [food, grams]) => sum + ((foods.get(food)?.[column] ?? 0) * grams) / 100, 0);
    // The first 10 minutes count as preparation and the rest as cooking: 25 minutes become 10 and
    // 15, while 5 become 5 and 0. An ingredient without a piece weight gets a null unitSize, and
    // one missing from FOODS falls under 'Everything else'.
    return {
      id: idOf(`meal ${name}`),
      hash: idOf(`hash ${name}`).slice(0, 8),
      name,
      procedure: steps.map((step, index) => `${index + 1}. ${step}`).join('\n'),
      comment: tags.includes('Quick') ? 'Good on busy days.' : null,
      image: picture('meal', name),
      prepTime: Math.min(minutes, 10),
      cookingTime: Math.max(0, minutes - 10),
      nutrients: nutrients(total(2), total(3), total(4), total(5)),
      ingredients: ingredients.map(([food, amount]) => ({
        foodId: idOf(`food ${food}`),
        name: food,
        amount,
        unitSize: foods.get(food)?.[6] ?? null,
        shoppingCategoryId: idOf(`category ${foods.get(food)?.[1] ?? 'Everything else'}`),
      })),
      spices: [{spiceId: idOf('spice salt'), spiceName: 'Salt', spiceUnitName: 'pinch', amount: 1}],
      tags: tags.map(tagId),
      archived: false,
    };
  });
}

/**
 * Together with the two lists below, this places each Tag in exactly one group. The compiler does
 * not check that, so a new tag has to be added to one of them by hand.
 */
export const MEAL_TIMES: MealTime[] = ['Breakfast', 'Lunch', 'Dinner', 'Snack'];
export const PREFERENCES: Tag[] = ['Vegetarian', 'High protein', 'Quick'];
/**
 * These tags name what a meal contains, so they serve to leave meals out, whereas the preferences
 * above describe what to look for.
 */
export const ALLERGIES: Tag[] = ['Contains nuts', 'Contains lactose', 'Contains gluten'];
