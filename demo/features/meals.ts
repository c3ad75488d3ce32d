/*
 * Describes the demo's meals in a compact text form and expands them into full `Meal` objects.
 * `createMeals` splits the ingredient and step strings, looks each food up in `FOODS` and adds up
 * the nutrients by weight. Ids are derived from names, so repeated calls give new objects with the
 * same ids. Tags link the meals to the rest: `tagId` turns a tag into its id, and the meal plans
 * fill their groups by comparing these ids.
 */
import {stableId} from '../ids';
import {imageFile} from '../pictures';
import type {Meal} from '../resolverTypes.generated';

import {FOODS, getGramsPerPiece, nutrients} from './foods';

/** The app refers to these ids, for example for the images of the recipe book's categories. */
const KNOWN_TAGS = {
  Dinner: 'f54fe92e-ed40-11e6-a5bf-fb8e6fb1fbaa',
  Salads: '106d1286-62d2-11ea-8e53-273b560262c7',
  Fish: 'ad8cd128-9072-11ea-94d1-8372c642c990',
  Meat: 'a47c028e-9072-11ea-a48b-1f245463e474',
  'Plant-based': 'ec00eb88-9388-11ea-b7c3-47d37219b056',
  Pasta: '4145e69e-62d2-11ea-8560-4b25b989e6b7',
  'Soups and stews': '4b711de0-9366-11ea-89ef-ff1aa7f4d425',
  'Egg dishes': 'fb80fd94-968c-11ea-884c-cf74556c1ce5',
  'Sweet treats': '684841d8-77e5-11ea-b2c2-b3005402a67a',
};
/**
 * 'Dinner' is in the table for its fixed id, but it is a time of day and not a category, so both
 * the type and the list below leave it out.
 */
type Category = Exclude<keyof typeof KNOWN_TAGS, 'Dinner'>;

/**
 * Keeps the order of `KNOWN_TAGS`. The cast is needed because `Object.keys` returns plain strings.
 */
export const CATEGORIES = Object.keys(KNOWN_TAGS).filter(tag => tag !== 'Dinner') as Category[];
/**
 * The first meal plan makes one group from each entry, in this order, and uses the entry both as
 * the group's name and as its tag.
 */
export const MEAL_TIMES = ['Breakfast', 'Lunch', 'Dinner', 'Snack'] as const;
/**
 * 'Vegetarian' and 'Quick' also select the meals of two groups in the other plans, and 'Quick'
 * gives a meal its comment.
 */
export const PREFERENCES = ['Vegetarian', 'High protein', 'Quick'] as const;
export const ALLERGIES = ['Contains nuts', 'Contains lactose', 'Contains gluten'] as const;

type MealTime = (typeof MEAL_TIMES)[number];
/**
 * A misspelt tag in `MEALS` fails to compile because of this union.
 */
type Tag = MealTime | (typeof PREFERENCES)[number] | (typeof ALLERGIES)[number] | Category;

/**
 * Example: 'Dinner' yields its fixed id from the table, while 'Lunch' isn't listed there and gets
 * one derived from 'tag Lunch'. The cast admits tags without a fixed id.
 */
export const tagId = (tag: Tag) => (KNOWN_TAGS as Partial<Record<Tag, string>>)[tag] ?? stableId(`tag ${tag}`);

interface PlannedMeal {
  /**
   * Serves as the meal's identity: its id, hash and picture come from it. It must be unique, and
   * `createMealPlanRecords` looks up some meals by their exact names.
   */
  name: string;
  /**
   * Written by hand and not checked against the ingredients. A meal without a meal time, such as
   * 'Chocolate banana cream', is in no group of the first plan.
   */
  tags: Tag[];
  /**
   * Preparation and cooking together; `createMeals` splits the total.
   */
  minutes: number;
  /** Amounts in grams with names */
  ingredients: string;
  /**
   * Steps are separated by ' / ' and carry no numbers, which are added later.
   */
  steps: string;
  hasNoPicture?: boolean;
  /**
   * Without this flag the meal gets a pinch of salt.
   */
  hasNoSpices?: boolean;
}

/**
 * Ingredients are joined by ' + ', each a whole number of grams, a space and the food's name
 * exactly as in `FOODS`. A comma belongs to the name, as in 'Milk, low fat'. The first meal has a
 * special role, because each client's seeded rating belongs to it.
 */
const MEALS: PlannedMeal[] = [
  {
    name: 'Overnight oats with blueberries',
    tags: ['Breakfast', 'Vegetarian', 'Quick', 'Contains gluten', 'Contains lactose', 'Sweet treats'],
    minutes: 5,
    ingredients: '50 Rolled oats + 150 Greek yoghurt + 100 Milk, low fat + 80 Blueberries',
    steps:
      'Stir everything but the berries together in a jar. / Leave it in the fridge overnight. / Top with the berries.',
    hasNoSpices: true,
  },
  {
    name: 'Eggs on toast with avocado',
    tags: ['Breakfast', 'Vegetarian', 'Quick', 'Contains gluten', 'Egg dishes'],
    minutes: 10,
    ingredients: '110 Egg + 80 Wholegrain bread + 60 Avocado + 80 Tomato',
    steps: 'Toast the bread. / Fry the eggs gently. / Mash the avocado onto the toast and put the eggs on top.',
  },
  {
    name: 'Banana yoghurt bowl',
    tags: ['Breakfast', 'Vegetarian', 'Quick', 'Contains nuts', 'Contains lactose', 'Sweet treats'],
    minutes: 5,
    ingredients: '200 Greek yoghurt + 120 Banana + 15 Almonds + 25 Rolled oats',
    steps: 'Slice the banana over the yoghurt. / Sprinkle with oats and almonds.',
    hasNoSpices: true,
  },
  {
    name: 'Chicken and quinoa salad',
    tags: ['Lunch', 'High protein', 'Contains lactose', 'Salads', 'Meat'],
    minutes: 25,
    ingredients: '150 Chicken breast + 150 Quinoa, cooked + 50 Spinach + 100 Tomato + 30 Feta',
    steps:
      'Fry the chicken for six minutes on each side and slice it. / Toss quinoa, spinach and tomato. / Top with chicken and feta.',
  },
  {
    name: 'Tuna wrap with cottage cheese',
    tags: ['Lunch', 'High protein', 'Quick', 'Contains gluten', 'Contains lactose', 'Fish'],
    minutes: 10,
    ingredients: '120 Tuna in water + 80 Wholegrain bread + 80 Cottage cheese + 75 Bell pepper',
    steps: 'Mix tuna and cottage cheese. / Spread it, add the pepper and roll up.',
  },
  {
    name: 'Red lentil soup',
    tags: ['Lunch', 'Dinner', 'Vegetarian', 'Plant-based', 'Soups and stews'],
    minutes: 30,
    ingredients: '70 Red lentils, dry + 150 Tomato + 100 Sweet potato + 5 Olive oil',
    steps: 'Cook everything in half a litre of water for 20 minutes. / Blend half of it and season well.',
  },
  {
    name: 'Salmon with broccoli and rice',
    tags: ['Dinner', 'High protein', 'Fish'],
    minutes: 25,
    ingredients: '125 Salmon fillet + 200 Broccoli + 150 Brown rice, cooked + 5 Olive oil',
    steps: 'Bake the salmon for 12 minutes at 200 °C. / Steam the broccoli for five minutes. / Serve on the rice.',
  },
  {
    name: 'Beef and bean chilli',
    tags: ['Dinner', 'High protein', 'Meat', 'Soups and stews'],
    minutes: 35,
    ingredients: '130 Lean minced beef + 100 Chickpeas + 200 Tomato + 100 Bell pepper + 100 Brown rice, cooked',
    steps: 'Brown the beef. / Add everything else and simmer for 20 minutes.',
  },
  {
    name: 'Tofu stir-fry with peanut sauce',
    tags: ['Dinner', 'Vegetarian', 'Contains nuts', 'Plant-based'],
    minutes: 20,
    ingredients: '180 Tofu + 150 Broccoli + 100 Bell pepper + 20 Peanut butter + 120 Brown rice, cooked',
    steps:
      'Fry the tofu until golden. / Add the vegetables for four minutes. / Stir the peanut butter with a little hot water and fold it in.',
  },
  {
    name: 'Pasta with chicken and spinach',
    tags: ['Dinner', 'High protein', 'Contains gluten', 'Pasta', 'Meat'],
    minutes: 20,
    ingredients: '200 Wholegrain pasta, cooked + 120 Chicken breast + 80 Spinach + 8 Olive oil',
    steps: 'Fry the chicken in strips. / Add pasta and spinach until the leaves give in.',
  },
  {
    name: 'Apple with peanut butter',
    tags: ['Snack', 'Vegetarian', 'Quick', 'Contains nuts', 'Plant-based'],
    minutes: 2,
    ingredients: '140 Apple + 15 Peanut butter',
    steps: 'Cut the apple into wedges and dip.',
    hasNoSpices: true,
  },
  {
    name: 'Cottage cheese with tomato',
    tags: ['Snack', 'Vegetarian', 'High protein', 'Quick', 'Contains lactose', 'Salads'],
    minutes: 3,
    ingredients: '150 Cottage cheese + 110 Tomato',
    steps: 'Season with pepper and serve.',
  },
  {
    name: 'Slow Sunday lasagne',
    tags: ['Dinner', 'High protein', 'Contains gluten', 'Contains lactose', 'Pasta', 'Meat'],
    minutes: 95,
    ingredients: '180 Wholegrain pasta, cooked + 120 Lean minced beef + 200 Tomato + 100 Cottage cheese + 50 Spinach',
    steps:
      'Heat the oven to 180 °C. / Brown the beef in a wide pan. / Crush the tomatoes into it. / Season, and let it simmer for half an hour. / Stir the spinach into the cottage cheese. / Oil a dish. / Start with a thin layer of sauce. / Lay sheets, sauce and cheese on top of each other. / End with cheese. / Bake for 40 minutes. / Let it rest for ten minutes before you cut it.',
  },
  {
    name: 'Baked sweet potato with feta',
    tags: ['Dinner', 'Vegetarian', 'Contains lactose'],
    minutes: 50,
    ingredients: '300 Sweet potato + 60 Feta + 80 Chickpeas + 50 Spinach',
    steps: 'Bake the potato for 45 minutes. / Open it, and fill in the rest.',
    hasNoSpices: true,
  },
  {
    name: 'Chicken fried rice',
    tags: ['Dinner', 'High protein', 'Meat', 'Egg dishes'],
    minutes: 20,
    ingredients: '200 Brown rice, cooked + 120 Chicken breast + 55 Egg + 100 Bell pepper + 8 Olive oil',
    steps: 'Fry the chicken in small cubes. / Add rice and pepper. / Push it aside, scramble the egg, and mix.',
  },
  {
    name: 'Tuna pasta from the cupboard',
    tags: ['Dinner', 'High protein', 'Quick', 'Contains gluten', 'Pasta', 'Fish'],
    minutes: 15,
    ingredients: '220 Wholegrain pasta, cooked + 120 Tuna in water + 150 Tomato + 8 Olive oil',
    steps: 'Warm tomato and tuna in the oil. / Fold in the pasta.',
  },
  {
    name: 'Omelette with spinach and feta',
    tags: ['Dinner', 'Vegetarian', 'High protein', 'Quick', 'Contains lactose', 'Egg dishes'],
    minutes: 10,
    ingredients: '165 Egg + 80 Spinach + 40 Feta + 80 Wholegrain bread',
    steps: 'Wilt the spinach. / Pour the beaten eggs over it. / Crumble the feta on top and fold.',
    hasNoPicture: true,
  },
  {
    name: 'Tofu and lentil curry',
    tags: ['Dinner', 'Vegetarian', 'Plant-based', 'Soups and stews'],
    minutes: 35,
    ingredients: '150 Tofu + 50 Red lentils, dry + 150 Tomato + 100 Brown rice, cooked',
    steps: 'Cook the lentils with the tomatoes. / Add the tofu in cubes. / Serve on the rice.',
  },
  {
    name: 'Warm salmon salad',
    tags: ['Dinner', 'High protein', 'Salads', 'Fish'],
    minutes: 20,
    ingredients: '125 Salmon fillet + 80 Spinach + 150 Quinoa, cooked + 70 Avocado',
    steps: 'Fry the salmon skin down. / Break it over quinoa, spinach and avocado.',
  },
  {
    name: 'Beef-filled peppers',
    tags: ['Dinner', 'High protein', 'Meat'],
    minutes: 45,
    ingredients: '300 Bell pepper + 120 Lean minced beef + 100 Brown rice, cooked + 100 Tomato',
    steps: 'Mix beef, rice and tomato. / Fill the halved peppers. / Bake for 30 minutes.',
  },
  {
    name: 'Chocolate banana cream',
    tags: ['Vegetarian', 'Quick', 'Contains lactose', 'Sweet treats'],
    minutes: 5,
    ingredients: '120 Banana + 150 Greek yoghurt + 20 Dark chocolate',
    steps: 'Freeze the banana in slices. / Blend it with the yoghurt. / Grate the chocolate over it.',
    hasNoSpices: true,
  },
];

/** Their nutrients are calculated from the ingredients. */
export const createMeals = (): Meal[] =>
  MEALS.map(({name, tags, minutes, ingredients, steps, hasNoPicture, hasNoSpices}) => {
    const parts = ingredients.split(' + ').map(part => {
      // '150 Greek yoghurt' becomes 150 and 'Greek yoghurt'. An amount such as '2.5' doesn't match
      // the pattern, and unpacking the null result throws.
      const [, grams, food] = /^(\d+) (.+)$/.exec(part)!;
      // An unknown food isn't noticed on this line. It throws below, when `total` reads a column
      // of undefined.
      return {amount: Number(grams), food: FOODS.find(one => one[0] === food)!};
    });
    // The columns hold values per 100 g. A food with 20 in a column adds 30 for an amount of 150
    // g. Nothing is rounded at this point.
    const total = (column: 2 | 3 | 4 | 5) =>
      parts.reduce((sum, {food, amount}) => sum + (food[column] * amount) / 100, 0);
    // The first ten minutes count as preparation and the rest as cooking, so the two add up to
    // `minutes`: 25 becomes 10 and 15, and 5 becomes 5 and 0. The steps are numbered from 1, one
    // per line. The seed of `shoppingCategoryId` must stay the same as in `createMealPlanData`, or
    // the ingredients would point to categories that don't exist. The hash depends on the name
    // alone, so it stays the same when ingredients change.
    return {
      id: stableId(`meal ${name}`),
      hash: stableId(`hash ${name}`).slice(0, 8),
      name,
      procedure: steps
        .split(' / ')
        .map((step, index) => `${index + 1}. ${step}`)
        .join('\n'),
      comment: tags.includes('Quick') ? 'Good on busy days.' : null,
      image: hasNoPicture ? null : imageFile('meal', name),
      prepTime: Math.min(minutes, 10),
      cookingTime: Math.max(0, minutes - 10),
      nutrients: nutrients(total(2), total(3), total(4), total(5)),
      ingredients: parts.map(({food: [food, category], amount}) => ({
        foodId: stableId(`food ${food}`),
        name: food,
        amount,
        unitSize: getGramsPerPiece(food),
        shoppingCategoryId: stableId(`category ${category}`),
      })),
      spices: hasNoSpices
        ? []
        : [{spiceId: stableId('spice salt'), spiceName: 'Salt', spiceUnitName: 'pinch', amount: 1}],
      tags: tags.map(tagId),
      archived: false,
    };
  });
