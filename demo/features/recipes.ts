import {calculateEnergy} from '../../src/shared/nutrition/energy';
import {
  assignDefined,
  findOrThrow,
  removeOrThrow,
  requireClient,
  resolveFromClient,
  throwGraphQLError,
} from '../access';
import type {DemoContext} from '../context';
import type {DemoFeature} from '../feature';
import {newId, stableId} from '../ids';
import type {ClientSeed} from '../people';
import {imageFile} from '../pictures';
import type {
  ClientRecipe,
  ClientRecipeItem,
  ClientRecipeItemInput,
  FoodDiaryFood,
  Meal,
  Nutrients,
  RecipeBook,
  RecipeBookMealFilterInput,
  Resolvers,
} from '../resolverTypes.generated';
import type {Client} from '../store';

import type {FoodData} from './foodDiary';
import {macros, scale} from './foods';
import {ALLERGIES, CATEGORIES, MEAL_TIMES, PREFERENCES, tagId} from './meals';

export interface RecipeData {
  recipeBook: RecipeBook;
}

export interface RecipeRecords {
  /** The client's own recipes */
  recipes: ClientRecipe[];
}

const MEALS_PER_CATEGORY = 3;
const FEATURED = ['Banana yoghurt bowl', 'Salmon with broccoli and rice', 'Chocolate banana cream', 'Red lentil soup'];

export const createRecipeData = (): RecipeData => ({
  recipeBook: {
    id: stableId('recipe book'),
    mealsPerCategory: MEALS_PER_CATEGORY,
    categories: CATEGORIES.map(name => ({id: stableId(`recipes ${name}`), name, foodTagId: tagId(name)})),
  },
});

/** The share of the daily calories for breakfast, lunch, dinner and a snack */
const SHARES = [0.25, 0.3, 0.35, 0.1];

const getMealTimes = (client: Client | null) =>
  MEAL_TIMES.map((name, index) => ({
    mealTagId: tagId(name),
    kcal: Math.round((client?.dailyIntake.kcal ?? 2000) * SHARES[index]!),
  }));

/** Scales a meal to the client's calorie goal for its time of day. */
export function toRecipeBookMeal(meal: Meal, client: Client | null): Meal {
  const split = getMealTimes(client);
  const timing =
    split.find(({mealTagId}) => meal.tags?.includes(mealTagId)) ??
    split.find(({mealTagId}) => mealTagId === tagId('Dinner'))!;
  const factor = timing.kcal / calculateEnergy(meal.nutrients ?? {});
  return {
    ...meal,
    // The hash must be different for each portion size.
    hash: `${meal.hash}-${timing.kcal}`,
    nutrients: scale(meal.nutrients, factor),
    ingredients: meal.ingredients?.map(one => ({...one, amount: (one.amount ?? 0) * factor})),
  };
}

const matches = (meal: Meal, {mealGroupTags, preferenceTags, allergyTags}: RecipeBookMealFilterInput) => {
  const has = (tag: string) => !!meal.tags?.includes(tag);
  return (
    (!mealGroupTags?.length || mealGroupTags.some(has)) &&
    !!(preferenceTags ?? []).every(has) &&
    !allergyTags?.some(has)
  );
};

/** Fills in missing fields from the food. */
function recipeItem(input: ClientRecipeItemInput, foods: FoodDiaryFood[]): ClientRecipeItem {
  const grams = input.amount * (input.unitLabel ? (input.unitSize ?? 1) : 1);
  const food = input.ingredientId ? findOrThrow(foods, input.ingredientId, 'ingredient') : undefined;
  return {
    ...input,
    id: newId(),
    kcal: input.kcal ?? ((food?.kcalPer100g ?? 0) * grams) / 100,
    nutrients: input.nutrients ?? macros(scale(food?.nutrientsPer100g, grams / 100)),
  };
}

export const nutrientsOf = ({items}: Partial<ClientRecipe>): Nutrients & {kcal: number} => {
  const sum = (read: (item: ClientRecipeItem) => number | null | undefined) =>
    (items ?? []).reduce((total, item) => total + (read(item) ?? 0), 0);
  return {
    kcal: sum(({kcal}) => kcal),
    protein: sum(({nutrients}) => nutrients?.protein),
    carbohydrate: sum(({nutrients}) => nutrients?.carbohydrate),
    fat: sum(({nutrients}) => nutrients?.fat),
  };
};

export function createRecipeRecords({key, week}: ClientSeed, {foods}: FoodData): RecipeRecords {
  const item = (name: string, amount: number, unit?: Pick<ClientRecipeItemInput, 'unitLabel' | 'unitSize'>) =>
    recipeItem({name, source: 'ingredient', ingredientId: stableId(`food ${name}`), amount, ...unit}, foods);
  const recipe = (name: string, description: string | null, ...items: ClientRecipeItem[]): ClientRecipe => ({
    id: stableId(`recipe ${key} ${name}`),
    name,
    description,
    image: imageFile('meal', name),
    items,
  });
  if (week <= 1) return {recipes: []};
  return {
    recipes: [
      recipe(
        'Grandma’s rice pudding, lighter',
        'Milk in small portions, and patience.',
        item('Brown rice, cooked', 150),
        item('Milk, low fat', 200),
        item('Almonds', 10),
      ),
      recipe(
        'Protein pancakes',
        'Medium heat, small pancakes.',
        item('Egg', 2, {unitLabel: 'piece', unitSize: 55}),
        item('Rolled oats', 50),
        item('Protein powder', 1, {unitLabel: 'portion', unitSize: 30}),
      ),
      recipe(
        'Green smoothie',
        null,
        item('Spinach', 40),
        item('Banana', 1, {unitLabel: 'piece', unitSize: 120}),
        item('Orange juice', 200, {unitLabel: 'milliliter', unitSize: 1.04}),
      ),
      recipe(
        'Sunday at Mum’s',
        'She won’t tell what is in it.',
        recipeItem(
          {
            name: 'Mum’s moussaka',
            source: 'quickAdd',
            amount: 1,
            unitLabel: 'portion',
            kcal: 540,
            nutrients: {protein: 28, carbohydrate: 35, fat: 32},
          },
          foods,
        ),
        item('Tomato', 110),
      ),
      // Without a photo
      {...recipe('Trail mix', null, item('Almonds', 20), item('Dark chocolate', 10)), image: null},
    ],
  };
}

const ownRecipe = (context: DemoContext, id: string) => findOrThrow(requireClient(context).recipes, id, 'recipe');

const resolvers: Resolvers = {
  Query: {
    recipeBookMeal: (_, {mealId}, {store, client}) =>
      toRecipeBookMeal(findOrThrow(store.meals, mealId, 'meal'), client),
    recipeBookFilterTags: () => {
      const tags = (names: readonly Parameters<typeof tagId>[0][]) => names.map(name => ({id: tagId(name), name}));
      return {mealGroupTags: tags(MEAL_TIMES), preferenceTags: tags(PREFERENCES), allergyTags: tags(ALLERGIES)};
    },
  },
  RecipeBook: {
    timingSplitInKcal: (_, __, {client}) => getMealTimes(client),
    featuredMeals: (_, __, {store, client}) =>
      FEATURED.flatMap(name => {
        const meal = store.meals.find(one => one.name === name);
        return meal ? [{meal: toRecipeBookMeal(meal, client)}] : [];
      }),
  },
  RecipeBookCategory: {
    meals: ({foodTagId}, {filter}, {store, client}) =>
      store.meals
        .filter(({tags}) => tags?.includes(foodTagId ?? ''))
        .slice(0, MEALS_PER_CATEGORY)
        .filter(meal => matches(meal, filter ?? {}))
        .map(meal => toRecipeBookMeal(meal, client)),
  },
  ClientRecipe: {
    kcal: recipe => nutrientsOf(recipe).kcal,
    nutrients: recipe => nutrientsOf(recipe),
  },
  Profile: {
    clientRecipe: resolveFromClient(({recipes}, {id}) => findOrThrow(recipes, id, 'recipe')),
    clientRecipes: resolveFromClient(({recipes}) => recipes),
  },
  Mutation: {
    createClientRecipeWithItems: (_, {recipe: {name, description, imageFileId}, items}, context) => {
      if (!name?.trim()) throwGraphQLError('A recipe needs a name');
      const recipe = {
        id: newId(),
        name,
        description,
        image: context.store.fileById(imageFileId),
        items: items.map(item => recipeItem(item, context.store.foods)),
      };
      requireClient(context).recipes.unshift(recipe);
      return recipe;
    },
    updateClientRecipe: (_, {id, input: {imageFileId, ...changes}}, context) => {
      if (changes.name?.trim() === '') throwGraphQLError('A recipe needs a name');
      return assignDefined(ownRecipe(context, id), {
        ...changes,
        image: imageFileId === undefined ? undefined : context.store.fileById(imageFileId),
      });
    },
    updateClientRecipeItems: (_, {id, items}, context) =>
      Object.assign(ownRecipe(context, id), {items: items.map(item => recipeItem(item, context.store.foods))}),
    archiveClientRecipe: (_, {id}, context) => !!removeOrThrow(requireClient(context).recipes, id, 'recipe'),
  },
};

export const recipes: DemoFeature = {
  resolvers,
  widgets: ['recipeBook', 'recipes', 'clientRecipes'],
  notifications: {'New recipes in your recipe book': () => ({type: 'newContentInRecipeBook'})},
};
