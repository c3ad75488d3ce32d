import {calculateEnergy, KCAL_PR_MACRO_GRAM_MAP} from '../../src/shared/nutrition/energy';
import {
  assignDefined,
  findOrThrow,
  removeOrThrow,
  requireClient,
  resolveFromClient,
  throwGraphQLError,
} from '../access';
import type {DemoContext} from '../context';
import {dayOf, daysAgo, newestFirst, notInFuture, now} from '../dates';
import type {DemoFeature} from '../feature';
import {newId, stableId} from '../ids';
import type {ClientSeed} from '../people';
import type {
  FoodDiaryEntry,
  FoodDiaryEntryCreateInput,
  FoodDiaryFood,
  FoodDiaryMealType,
  Meal,
  Resolvers,
} from '../resolverTypes.generated';
import type {Client} from '../store';

import {createFoods, macros, scale} from './foods';
import {favouriteMeal, groupId, type MealPlanData} from './mealPlans';
import {nutrientsOf, type RecipeRecords, toRecipeBookMeal} from './recipes';

export interface FoodData {
  foods: FoodDiaryFood[];
}

export const createFoodData = (): FoodData => ({foods: createFoods()});

interface DiaryEntry extends FoodDiaryEntry {
  /** yyyy-MM-dd */
  day: string;
}

export interface FoodDiaryRecords {
  /** Newest first */
  diary: DiaryEntry[];
}

/** Products by barcode: one complete, one without a serving size, and one with only the energy. */
const PRODUCTS: Record<string, {product_name: string; [field: string]: unknown}> = {
  '2000000000114': {
    product_name: 'Crunchy hazelnut muesli',
    quantity: '500 g',
    serving_size: '45 g',
    serving_quantity: 45,
    nutriments: {
      'energy-kcal_100g': 433,
      'energy-kcal_serving': 195,
      proteins_100g: 10,
      proteins_serving: 4.5,
      carbohydrates_100g: 60,
      carbohydrates_serving: 27,
      sugars_100g: 14,
      sugars_serving: 6.3,
      fat_100g: 15,
      fat_serving: 6.75,
      'saturated-fat_100g': 2.2,
      'saturated-fat_serving': 0.99,
      fiber_100g: 8,
      fiber_serving: 3.6,
      sodium_100g: 0.02,
      sodium_serving: 0.009,
    },
  },
  '2000000000121': {
    product_name: 'Oat drink',
    quantity: '1 liter',
    nutriments: {'energy-kcal_100g': 46, proteins_100g: 1, carbohydrates_100g: 6.7, fat_100g: 1.5},
  },
  '2000000000138': {product_name: 'Elderflower lemonade', quantity: '330 ml', nutriments: {'energy-kcal_100g': 31}},
};

/** A response of Open Food Facts, without `product` if the barcode is unknown. */
export const getProduct = (barcode: string) => {
  const product = Object.hasOwn(PRODUCTS, barcode) ? {code: barcode, ...PRODUCTS[barcode]} : undefined;
  return {code: barcode, product, status: product ? 1 : 0, status_verbose: product ? 'product found' : 'not found'};
};

/** Displayed on the /demo page for scanning. The last one is unknown. */
export const barcodes = [
  ...Object.entries(PRODUCTS).map(([barcode, {product_name: name}]) => ({barcode, name})),
  {barcode: '2000000000992', name: 'Unknown product'},
];

const DAYS = 14;

export function createFoodDiaryRecords(
  {key, week}: ClientSeed,
  {foods, meals, mealPlan}: FoodData & MealPlanData,
  {recipes}: RecipeRecords,
): FoodDiaryRecords {
  // New clients have an empty diary.
  if (week <= 1) return {diary: []};
  const diary: DiaryEntry[] = [];
  const log = (days: number, at: string, mealType: FoodDiaryMealType, entry: Omit<DiaryEntry, 'id' | 'day'>) =>
    diary.push({
      id: stableId(`entry ${key} ${days} ${at}`),
      day: dayOf(daysAgo(days)),
      createdAt: notInFuture(daysAgo(days, at)),
      mealType,
      verified: true,
      ...entry,
    });
  const logMeal = (days: number, at: string, mealType: FoodDiaryMealType, group: string, position: number) => {
    const meal = mealPlan.mealGroups?.find(({id}) => id === groupId(group))?.meals?.[position] ?? meals[0]!;
    // A double serving once a week
    const servings = mealType === 'dinner' && days % 7 === 1 ? 2 : 1;
    const nutrients = scale(meal.nutrients, servings);
    log(days, at, mealType, {
      name: meal.name,
      amount: servings,
      amountUnit: 'serving',
      kcal: calculateEnergy(nutrients),
      macros: macros(nutrients),
      foodSource: 'vexiaMeal',
      metadata: {
        __typename: 'VexiaMealMetadata',
        mealId: meal.id,
        mealGroupId: groupId(group),
        mealPlanId: mealPlan.id,
      },
      image: meal.image,
    });
  };
  for (let days = 0; days < DAYS; days++) {
    if (days !== 2) logMeal(days, '07:30', 'breakfast', 'Breakfast', days % 3);
    logMeal(days, '12:15', 'lunch', 'Lunch', days % 3);
    if (days > 0) logMeal(days, '18:40', 'dinner', 'Dinner', days % 10);
    const food = foods[(days * 2 + 15) % foods.length]!;
    const isCounted = food.servingUnit !== 'gram' && food.servingUnit !== 'milliliter';
    const nutrients = (isCounted ? food.nutrientsPerServing : food.nutrientsPer100g) ?? {};
    log(days, '15:10', 'snack', {
      name: food.name,
      amount: isCounted ? 1 : 100,
      amountUnit: food.servingUnit,
      kcal: calculateEnergy(nutrients),
      macros: macros(nutrients),
      foodSource: 'vexiaIngredient',
      metadata: food.metadata,
    });
  }
  log(0, '10:20', 'snack', {
    name: 'Flat white at the station',
    amount: 1,
    amountUnit: 'serving',
    kcal: 120,
    macros: {protein: 6, carbohydrate: 9, fat: 6.5},
    foodSource: 'quickAdd',
    metadata: {__typename: 'QuickAddMetadata'},
    verified: false,
  });
  log(2, '07:45', 'breakfast', {
    name: 'Crunchy hazelnut muesli',
    amount: 1,
    amountUnit: 'portion',
    kcal: 195,
    macros: {protein: 4.5, carbohydrate: 27, fat: 6.75},
    foodSource: 'openFoodFactsFood',
    metadata: {__typename: 'OpenFoodFactsFoodMetadata', barcode: '2000000000114'},
    verified: false,
  });
  // Logged with an older version of the app, which didn't store the amount
  log(3, '21:05', 'snack', {
    name: 'Handful of crisps',
    amount: null,
    amountUnit: null,
    kcal: 160,
    macros: {protein: 2, carbohydrate: 15, fat: 10},
    foodSource: 'quickAdd',
    metadata: {__typename: 'QuickAddMetadata'},
    verified: false,
  });
  const [recipe] = recipes;
  if (recipe) {
    const {kcal, ...nutrients} = nutrientsOf(recipe);
    log(4, '20:10', 'snack', {
      name: recipe.name,
      amount: 1,
      amountUnit: 'serving',
      kcal,
      macros: macros(nutrients),
      foodSource: 'clientRecipe',
      metadata: {__typename: 'ClientRecipeMetadata'},
      image: recipe.image,
    });
  }
  return {diary: diary.sort(newestFirst(({createdAt}) => createdAt))};
}

const METADATA_TYPES = {
  clientRecipe: 'ClientRecipeMetadata',
  vexiaIngredient: 'VexiaIngredientMetadata',
  vexiaMeal: 'VexiaMealMetadata',
  openFoodFactsFood: 'OpenFoodFactsFoodMetadata',
  quickAdd: 'QuickAddMetadata',
} as const;

function newEntry(input: FoodDiaryEntryCreateInput, {store}: DemoContext): DiaryEntry {
  const {logDate, metadata, ...rest} = input;
  if (input.amount <= 0) throwGraphQLError('The amount must be above 0');
  return {
    ...rest,
    id: newId(),
    // The API represents a day as midnight UTC.
    day: new Date(logDate).toISOString().slice(0, 10),
    metadata: {...metadata, __typename: METADATA_TYPES[input.foodSource]} as DiaryEntry['metadata'],
    verified: input.foodSource !== 'quickAdd',
    createdAt: now(),
    image: store.meals.find(({id}) => id === metadata?.mealId)?.image ?? null,
  };
}

const foodOfMeal = (meal: Meal, mealGroupId?: string | null, mealPlanId?: string | null): FoodDiaryFood => ({
  // The portions in the recipe book and the meal plan differ, so they need different ids.
  id: mealGroupId ? meal.id : stableId(`recipe book ${meal.id}`),
  name: meal.name,
  servingSize: '1 serving',
  servingUnit: 'serving',
  gramsPerServing: (meal.ingredients ?? []).reduce((sum, {amount}) => sum + (amount ?? 0), 0),
  kcalPerServing: calculateEnergy(meal.nutrients ?? {}),
  nutrientsPerServing: meal.nutrients,
  source: 'vexiaMeal',
  metadata: {__typename: 'VexiaMealMetadata', mealId: meal.id, mealGroupId, mealPlanId},
  image: meal.image,
});

const mealsOnPlans = ({mealPlans}: Client) =>
  mealPlans
    .flatMap(plan =>
      (plan.mealGroups ?? []).flatMap(group => (group.meals ?? []).map(meal => foodOfMeal(meal, group.id, plan.id))),
    )
    .filter((food, index, all) => all.findIndex(({id}) => id === food.id) === index);

function search(context: DemoContext, query: string, sources: readonly string[]) {
  const {store} = context;
  const client = requireClient(context);
  const recipes = client.recipes.map((recipe): FoodDiaryFood => {
    const {kcal, ...nutrients} = nutrientsOf(recipe);
    return {
      id: recipe.id,
      name: recipe.name,
      servingSize: '1 serving',
      servingUnit: 'serving',
      kcalPerServing: kcal,
      nutrientsPerServing: nutrients,
      source: 'clientRecipe',
      metadata: {__typename: 'ClientRecipeMetadata'},
      image: recipe.image,
    };
  });
  const foods: Record<string, () => FoodDiaryFood[]> = {
    clientRecipes: () => recipes,
    favourites: () =>
      client.favourites.map(one => foodOfMeal(favouriteMeal(store, client, one), one.mealGroupId, one.mealPlanId)),
    mealPlan: () => mealsOnPlans(client),
    recipeBook: () => store.meals.map(meal => foodOfMeal(toRecipeBookMeal(meal, client))),
    ingredients: () => store.foods,
  };
  const wanted = sources.length > 0 ? sources : ['clientRecipes', 'mealPlan', 'ingredients'];
  return wanted
    .flatMap(source => foods[source]?.() ?? [])
    .filter(({name}) => name?.toLowerCase().includes(query.trim().toLowerCase()));
}

const resolvers: Resolvers = {
  Query: {
    foodDiaryFood: (_, {id}, {store}) => findOrThrow(store.foods, id, 'food'),
    foodDiaryFoodSearch: (_, {input: {query, sources, limit, offset}}, context) => {
      const found = search(context, query ?? '', sources ?? []);
      const cursor = (offset ?? 0) + (limit ?? 20);
      return {foods: found.slice(offset ?? 0, cursor), cursor, hasMore: cursor < found.length};
    },
  },
  Profile: {
    foodDiary: resolveFromClient(({diary}, {from}) =>
      diary.filter(({day}) => day === new Date(from).toISOString().slice(0, 10)),
    ),
    foodDiaryRecents: resolveFromClient(({diary}, {input: {limit, offset, foodSources}}) => {
      const seen = new Set<string | null | undefined>();
      const recents = diary.filter(({name, foodSource}) => {
        const isNew = !seen.has(name) && (!foodSources?.length || (foodSource && foodSources.includes(foodSource)));
        seen.add(name);
        return isNew;
      });
      return recents.slice(offset ?? 0, (offset ?? 0) + (limit ?? 20));
    }),
    foodDiaryGoals: resolveFromClient(({dailyIntake}) => {
      const kcal = dailyIntake.kcal ?? 0;
      return {
        kcal,
        proteinGrams: Math.round((kcal * 0.3) / KCAL_PR_MACRO_GRAM_MAP.protein),
        carbGrams: Math.round((kcal * 0.4) / KCAL_PR_MACRO_GRAM_MAP.carbohydrate),
        fatGrams: Math.round((kcal * 0.3) / KCAL_PR_MACRO_GRAM_MAP.fat),
      };
    }),
  },
  Mutation: {
    foodDiaryEntryCreate: (_, {input}, context) => {
      const entries = input.flatMap(item => (item ? [newEntry(item, context)] : []));
      requireClient(context).diary.unshift(...entries);
      return {entries};
    },
    foodDiaryEntryUpdate: (_, {input: {id, ...changes}}, context) => {
      if ((changes.amount ?? 1) <= 0) throwGraphQLError('The amount must be above 0');
      return {entry: assignDefined(findOrThrow(requireClient(context).diary, id), changes)};
    },
    foodDiaryEntryDelete: (_, {id}, context) => !!removeOrThrow(requireClient(context).diary, id),
  },
};

export const foodDiary: DemoFeature = {resolvers, widgets: ['foodDiary']};
