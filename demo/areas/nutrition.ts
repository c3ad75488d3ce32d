/*
 * Seeds and serves the nutrition side of the demo: a meal plan, a recipe book, and a client's
 * diary, favourites, ratings and recipes. The create functions build the starting data from the
 * shared meals and foods, and their references meet because both sides pass the same text to idOf,
 * such as "meal group" plus a name. The resolvers then read those records and change them in
 * place, profile fields through ofClient and most client changes through ownClient. The diary
 * keeps new entries in front, and the recents rely on that order. Recipe totals, goals and search
 * results are worked out on reading, not stored.
 */
import {change, clientById, find, ofClient, ownClient, refuse, remove} from '../access';
import type {DemoContext} from '../context';
import {idOf, newId} from '../ids';
import {document} from '../media';
import {dayOf, daysAgo, newestFirst, now} from '../moments';
import {picture} from '../pictures';
import type {
  ClientRecipe,
  ClientRecipeItemInput,
  FoodDiaryEntry,
  FoodDiaryEntryCreateInput,
  FoodDiaryFood,
  FoodDiaryMealType,
  Meal,
  MealPlan,
  MealRating,
  Nutrients,
  RecipeBook,
  RecipeBookMealFilterInput,
  Resolvers,
} from '../resolverTypes.generated';
import type {DemoStore} from '../store';

import {ALLERGIES, kcalOf, MEAL_TIMES, PREFERENCES, scale, tagId} from './foods';

/**
 * The day and createdAt may differ: newEntry takes the day from logDate, which can lie in the
 * past, while createdAt is the moment of logging. The diary is filtered by the first and was
 * sorted by the second.
 */
interface DiaryEntry extends FoodDiaryEntry {
  /** yyyy-MM-dd */
  day: string;
}

/**
 * A meal and its group together identify a favourite, so one meal can be a favourite in several
 * groups. A null mealGroupId marks one that came from the recipe book.
 */
interface Favourite {
  mealId: string;
  mealGroupId: string | null;
  mealPlanId: string | null;
}

export interface NutritionRecords {
  diary: DiaryEntry[];
  favourites: Favourite[];
  /**
   * Keyed by meal id, so a client holds at most one rating per meal.
   */
  ratings: Record<string, MealRating>;
  recipes: ClientRecipe[];
}

export function createMealPlan(meals: Meal[]): MealPlan {
  // Meals are sorted into groups by tag alone: one with two meal-time tags lands in both groups,
  // and one without tags in none.
  const mealGroups = MEAL_TIMES.map(name => ({
    id: idOf(`meal group ${name}`),
    name,
    shared: false,
    meals: meals.filter(({tags}) => tags?.includes(tagId(name))),
  }));
  return {
    id: idOf('meal plan'),
    name: 'Lean and strong',
    type: 'mealPlan',
    publishedAt: daysAgo(9, '10:15'),
    introTextHtml:
      '<p>Pick one meal from each group every day. <strong>Swap freely</strong>: they hold about the same energy.</p>',
    image: picture('meal', 'Lean and strong'),
    mealGroups,
    mealGroupsOverride: [],
    portions: [],
    macroTiming: {
      id: idOf('macro timing'),
      name: 'Balanced',
      macroSplitEntry: {
        id: idOf('macro split'),
        name: 'Balanced',
        type: 'macros',
        split: {protein: 30, carbohydrate: 40, fat: 30},
      },
    },
  };
}

/**
 * The kcal list runs parallel to MEAL_TIMES, so a new meal time needs a figure at the same
 * position or its kcal is undefined. Featured meals are picked by position, and flatMap drops a
 * position that holds no meal.
 */
export const createRecipeBook = (meals: Meal[]): RecipeBook => ({
  id: idOf('recipe book'),
  mealsPerCategory: 12,
  categories: MEAL_TIMES.map(name => ({id: idOf(`recipes ${name}`), name, foodTagId: tagId(name)})),
  timingSplitInKcal: MEAL_TIMES.map((name, index) => ({mealTagId: tagId(name), kcal: [450, 550, 650, 200][index]})),
  featuredMeals: [2, 6, 8, 3].flatMap(index => (meals[index] ? [{meal: meals[index]}] : [])),
});

/**
 * Must keep the order of MEAL_TIMES, because entryOfMeal uses the position in this list to find
 * the name of the meal group.
 */
const MEAL_OF_THE_DAY: FoodDiaryMealType[] = ['breakfast', 'lunch', 'dinner', 'snack'];

/**
 * Builds a diary entry for one serving of a plan meal. The id comes from meal, meal type and day,
 * so the same meal twice in one day needs different meal types to get different ids.
 */
const entryOfMeal = (meal: Meal, mealType: FoodDiaryMealType, days: number, at: string): DiaryEntry => ({
  id: idOf(`entry ${meal.id} ${mealType} ${days}`),
  day: dayOf(daysAgo(days)),
  name: meal.name,
  mealType,
  amount: 1,
  amountUnit: 'serving',
  kcal: kcalOf(meal.nutrients ?? {}),
  macros: macros(meal.nutrients),
  foodSource: 'vexiaMeal',
  metadata: {
    __typename: 'VexiaMealMetadata',
    mealId: meal.id,
    mealGroupId: idOf(`meal group ${MEAL_TIMES[MEAL_OF_THE_DAY.indexOf(mealType)]}`),
    mealPlanId: idOf('meal plan'),
  },
  verified: true,
  createdAt: daysAgo(days, at),
  image: meal.image,
});

/**
 * Fills missing nutrients with 0, so an entry has three numbers even when the meal or food lists
 * none.
 */
const macros = (of: Nutrients | null | undefined) => ({
  protein: of?.protein ?? 0,
  carbohydrate: of?.carbohydrate ?? 0,
  fat: of?.fat ?? 0,
});

/**
 * Scales the values per 100 g to the weight eaten: 150 g of a food with 120 kcal per 100 g gives
 * 120 * 150 / 100 = 180 kcal. Nutrients use the same ratio as a factor, here 1.5.
 */
const entryOfFood = (food: FoodDiaryFood, grams: number, days: number, at: string): DiaryEntry => ({
  id: idOf(`entry ${food.id} ${days}`),
  day: dayOf(daysAgo(days)),
  name: food.name,
  mealType: 'snack',
  amount: grams,
  amountUnit: 'gram',
  kcal: Math.round(((food.kcalPer100g ?? 0) * grams) / 100),
  macros: macros(scale(food.nutrientsPer100g, grams / 100)),
  foodSource: 'vexiaIngredient',
  metadata: food.metadata,
  verified: true,
  createdAt: daysAgo(days, at),
  image: null,
});

/**
 * Needs at least ten meals, in order: 0 to 2 serve as breakfasts, 3 to 5 as lunches and 6 to 9 as
 * dinners. Fewer would leave a missing meal that entryOfMeal cannot read.
 */
export function createNutritionRecords(
  client: string,
  {meals, foods}: Pick<DemoStore, 'meals' | 'foods'>,
): NutritionRecords {
  // Twelve days, counted back from today as 0. Day 5 gets meals 2, 5 and 7, since 5 % 3 is 2 and 5
  // % 4 is 1. Today has no dinner yet.
  const diary = Array.from({length: 12}, (_, days) => {
    // The remainder wraps the index round, so a short food list repeats foods instead of running
    // out.
    const food = foods[(days * 3 + 15) % foods.length]!;
    return [
      entryOfMeal(meals[days % 3]!, 'breakfast', days, '07:30'),
      entryOfMeal(meals[3 + (days % 3)]!, 'lunch', days, '12:15'),
      entryOfFood(food, 100, days, '15:10'),
      ...(days === 0 ? [] : [entryOfMeal(meals[6 + (days % 4)]!, 'dinner', days, '18:40')]),
    ];
  }).flat();
  // The name must match a food exactly; with no match, reading food.id fails while the data is
  // being built.
  const item = (name: string, amount: number) => {
    const food = foods.find(one => one.name === name)!;
    return recipeItem({name, source: 'ingredient', ingredientId: food.id, amount}, foods);
  };
  return {
    diary: diary.sort(newestFirst(({createdAt}) => createdAt)),
    favourites: [0, 3, 6].map(index => ({
      mealId: meals[index]!.id,
      mealGroupId: idOf(`meal group ${MEAL_TIMES[index / 3]}`),
      mealPlanId: idOf('meal plan'),
    })),
    ratings: {[meals[0]!.id]: {id: idOf(`rating ${client}`), rating: 4, reasons: []}},
    recipes: [
      {
        id: idOf(`recipe ${client}`),
        name: 'Grandma’s rice pudding, lighter',
        description: 'Milk in small portions, and patience.',
        image: picture('meal', 'rice pudding'),
        items: [item('Brown rice, cooked', 150), item('Milk, low fat', 200), item('Almonds', 10)],
      },
    ],
  };
}

/**
 * Kcal and nutrients sent with the item win over those worked out from the ingredient. An item
 * with neither an ingredient nor its own kcal counts as 0.
 */
function recipeItem(input: ClientRecipeItemInput, foods: FoodDiaryFood[]) {
  // The amount is in grams unless a unit label is given; then it counts units. Two slices of 30 g
  // make 60 g, and a label without a size counts one gram per unit.
  const grams = input.amount * (input.unitLabel ? (input.unitSize ?? 1) : 1);
  const food = input.ingredientId ? find(foods, input.ingredientId, 'ingredient') : undefined;
  return {
    ...input,
    id: newId(),
    kcal: input.kcal ?? Math.round(((food?.kcalPer100g ?? 0) * grams) / 100),
    nutrients: input.nutrients ?? scale(food?.nutrientsPer100g, grams / 100),
  };
}

/**
 * Adds up one value over the items, with missing ones as 0, and rounds only the total to one
 * decimal: 1.24 + 2.33 = 3.57 becomes 3.6. A recipe without items gives 0.
 */
const sumOf = (
  recipe: {items?: ClientRecipe['items']},
  read: (item: NonNullable<ClientRecipe['items']>[number]) => number | null | undefined,
) => Math.round((recipe.items ?? []).reduce((sum, item) => sum + (read(item) ?? 0), 0) * 10) / 10;

/**
 * Turns client input into a diary entry. The generated fields follow the spread of the input, so
 * they override anything of the same name in it. Kcal and macros are taken as sent.
 */
function newEntry(input: FoodDiaryEntryCreateInput, {store}: DemoContext): DiaryEntry {
  const {logDate, metadata, ...rest} = input;
  if (input.amount <= 0) refuse('The amount lies above 0');
  // The typename follows from the food source, so it cannot disagree with foodSource. A new source
  // needs an entry here.
  const types = {
    clientRecipe: 'ClientRecipeMetadata',
    vexiaIngredient: 'VexiaIngredientMetadata',
    vexiaMeal: 'VexiaMealMetadata',
    openFoodFactsFood: 'OpenFoodFactsFoodMetadata',
    quickAdd: 'QuickAddMetadata',
  } as const;
  return {
    ...rest,
    id: newId(),
    // A calendar day is midnight UTC, whatever the server's time zone.
    day: new Date(logDate).toISOString().slice(0, 10),
    metadata: {...metadata, __typename: types[input.foodSource]} as DiaryEntry['metadata'],
    verified: input.foodSource !== 'quickAdd',
    createdAt: now(),
    image: store.meals.find(({id}) => id === metadata?.mealId)?.image ?? null,
  };
}

const foodOfMeal = (meal: Meal): FoodDiaryFood => ({
  id: meal.id,
  name: meal.name,
  servingSize: '1 serving',
  servingUnit: 'serving',
  kcalPerServing: kcalOf(meal.nutrients ?? {}),
  nutrientsPerServing: meal.nutrients,
  source: 'vexiaMeal',
  metadata: {__typename: 'VexiaMealMetadata', mealId: meal.id},
  image: meal.image,
});

/**
 * Collects recipes, then meals, then ingredients, and filters them by name. This order is fixed,
 * which keeps the pages of foodDiaryFoodSearch consistent between calls on unchanged data. A blank
 * query matches whatever has a name. Without a client there are no recipes and no favourites.
 */
function search({store, client}: DemoContext, query: string, sources: readonly string[]) {
  const favourites = new Set(client?.favourites.map(({mealId}) => mealId));
  // No sources means all sources.
  const isWanted = (source: string) => sources.length === 0 || sources.includes(source);
  const recipes = (client?.recipes ?? []).map((recipe): FoodDiaryFood => ({
    id: recipe.id,
    name: recipe.name,
    servingSize: '1 serving',
    servingUnit: 'serving',
    kcalPerServing: sumOf(recipe, ({kcal}) => kcal),
    nutrientsPerServing: {
      protein: sumOf(recipe, item => item.nutrients?.protein),
      carbohydrate: sumOf(recipe, item => item.nutrients?.carbohydrate),
      fat: sumOf(recipe, item => item.nutrients?.fat),
    },
    source: 'clientRecipe',
    metadata: {__typename: 'ClientRecipeMetadata'},
    image: recipe.image,
  }));
  return [
    ...(isWanted('clientRecipes') ? recipes : []),
    ...store.meals
      .filter(
        ({id}) => isWanted('mealPlan') || isWanted('recipeBook') || (isWanted('favourites') && favourites.has(id)),
      )
      .map(foodOfMeal),
    ...(isWanted('ingredients') ? store.foods : []),
  ].filter(({name}) => name?.toLowerCase().includes(query.trim().toLowerCase()));
}

/**
 * The three lists work differently: one matching meal group is enough, all preferences must be
 * present, and a single listed allergy tag rules the meal out. An empty or missing list sets no
 * condition.
 */
const matches = (meal: Meal, {mealGroupTags, preferenceTags, allergyTags}: RecipeBookMealFilterInput) => {
  const has = (tag: string) => !!meal.tags?.includes(tag);
  return (
    (!mealGroupTags?.length || mealGroupTags.some(has)) &&
    !!(preferenceTags ?? []).every(has) &&
    !allergyTags?.some(has)
  );
};

const ownRecipe = (context: DemoContext, id: string) => find(ownClient(context).recipes, id, 'recipe');

export const nutrition: Resolvers = {
  Query: {
    // Plain foods are tried first; any other id is taken as a meal and presented as a food
    // measured in servings.
    foodDiaryFood: (_, {id}, {store}) =>
      store.foods.find(food => food.id === id) ?? foodOfMeal(find(store.meals, id, 'food')),
    foodDiaryFoodSearch: (_, {input: {query, sources, limit, offset}}, context) => {
      const found = search(context, query ?? '', sources ?? []);
      // The cursor is the offset of the next page. With 45 results, offset 20 and limit 20 it is
      // 40 and hasMore is true; the next call gives 60 and false.
      const cursor = (offset ?? 0) + (limit ?? 20);
      return {foods: found.slice(offset ?? 0, cursor), cursor, hasMore: cursor < found.length};
    },
    mealPlan: (_, {id}, {store}) => find([store.mealPlan], id, 'meal plan'),
    loadPublishedMealPlanForClient: (_, {id}, {store}) => find([store.mealPlan], id, 'meal plan'),
    mealGroup: (_, {id}, {store}) => find(store.mealPlan.mealGroups ?? [], id, 'meal group'),
    publishedMeal: (_, {id}, {store}) => find(store.meals, id, 'meal'),
    recipeBookMeal: (_, {mealId}, {store}) => find(store.meals, mealId, 'meal'),
    recipeBookFilterTags: () => {
      const tags = (names: string[]) => names.map(name => ({id: tagId(name), name}));
      return {mealGroupTags: tags(MEAL_TIMES), preferenceTags: tags(PREFERENCES), allergyTags: tags(ALLERGIES)};
    },
    shoppingCategories: (_, __, {store}) => store.shoppingCategories,
  },
  FitnessPackage: {
    latestMealPlanSentAt: (_, __, {store}) => store.mealPlan.publishedAt ?? null,
    // A null limit has to become undefined here: slice(0, null) would return an empty list,
    // slice(0, undefined) the whole one.
    mealPlans: (_, {latest}, {store}) => [store.mealPlan].slice(0, latest ?? undefined),
  },
  MealPlan: {
    mealPlanFile: ({name}) => ({
      file: document(`${name}.pdf`, 'generatedMealPlan'),
      updatedAt: daysAgo(9),
      pdfStatus: 'ready',
    }),
    calorieGoalForProfile: (_, {profileId}, context) => clientById(context, profileId).dailyIntake.kcal ?? null,
  },
  Meal: {
    richNutrients: ({nutrients}, {limit}) => {
      // The limits are exclusive, so exactly 25 g of protein earns no badge. Empty strings are
      // dropped before the limit applies and so take up no place.
      const badges = [
        (nutrients?.protein ?? 0) > 25 ? 'High in protein' : '',
        (nutrients?.fiber ?? 0) > 8 ? 'High in fibre' : '',
      ];
      return badges.filter(Boolean).slice(0, limit ?? undefined);
    },
    // Without a group, a favourite in any group counts. With one, the favourite must belong to it,
    // which leaves out those from the recipe book.
    favourited: ({id}, {mealGroupId}, {client}) =>
      !!client?.favourites.some(
        favourite => favourite.mealId === id && (!mealGroupId || favourite.mealGroupId === mealGroupId),
      ),
    rating: ({id}, {profileId}, context) =>
      (id && (profileId ? clientById(context, profileId) : context.client)?.ratings[id]) || null,
  },
  MealIngredient: {
    // Pieces are rounded to halves, grams to whole numbers. For 100 g at 60 g a piece: 1.67 * 2
    // rounds to 3, so it prints "1.5 pc. (100 g)". A unit size of 0 or null prints grams alone and
    // avoids a division by zero.
    amountPrint: ({amount, unitSize}, {servings}) => {
      const grams = (amount ?? 0) * (servings ?? 1);
      return unitSize
        ? `${Math.round((grams / unitSize) * 2) / 2} pc. (${Math.round(grams)} g)`
        : `${Math.round(grams)} g`;
    },
  },
  RecipeBookCategory: {
    meals: ({foodTagId}, {filter}, {store}) =>
      store.meals.filter(meal => meal.tags?.includes(foodTagId ?? '') && matches(meal, filter ?? {})),
  },
  ClientRecipe: {
    kcal: recipe => sumOf(recipe, ({kcal}) => kcal),
    nutrients: recipe => ({
      protein: sumOf(recipe, item => item.nutrients?.protein),
      carbohydrate: sumOf(recipe, item => item.nutrients?.carbohydrate),
      fat: sumOf(recipe, item => item.nutrients?.fat),
    }),
  },
  Profile: {
    foodDiary: ofClient(({diary}, {from}) =>
      diary.filter(({day}) => day === new Date(from).toISOString().slice(0, 10)),
    ),
    foodDiaryRecents: ofClient(({diary}, {input: {limit, offset, foodSources}}) => {
      const seen = new Set<string | null | undefined>();
      const recents = diary.filter(({name, foodSource}) => {
        const isNew = !seen.has(name) && (!foodSources?.length || (foodSource && foodSources.includes(foodSource)));
        seen.add(name);
        return isNew;
      });
      return recents.slice(offset ?? 0, (offset ?? 0) + (limit ?? 20));
    }),
    foodDiaryGoals: ofClient(({dailyIntake: {kcal}}) => ({
      kcal,
      proteinGrams: Math.round(((kcal ?? 0) * 0.3) / 4),
      carbGrams: Math.round(((kcal ?? 0) * 0.4) / 4),
      fatGrams: Math.round(((kcal ?? 0) * 0.3) / 9),
    })),
    favoriteMealSections: ofClient(({favourites}, _, {store}) => {
      const groups =
        store.mealPlan.mealGroups?.filter(({id}) => favourites.some(({mealGroupId}) => mealGroupId === id)) ?? [];
      const hasBook = favourites.some(({mealGroupId}) => !mealGroupId);
      return [
        ...groups.map(({id, name}) => ({id, name})),
        ...(hasBook ? [{id: 'recipeBook', name: 'Recipe book'}] : []),
      ];
    }),
    favoriteMeals: ofClient(({favourites}, {first, offset, mealGroupId, includeRecipeBook}, {store}) =>
      favourites
        .filter(favourite =>
          favourite.mealGroupId ? !mealGroupId || favourite.mealGroupId === mealGroupId : includeRecipeBook !== false,
        )
        .slice(offset ?? 0, (offset ?? 0) + (first ?? 20))
        .map(favourite => ({
          ...favourite,
          existsOnMealPlan: !!favourite.mealPlanId,
          meal: find(store.meals, favourite.mealId, 'meal'),
        })),
    ),
    clientRecipe: ofClient(({recipes}, {id}) => find(recipes, id, 'recipe')),
    clientRecipes: ofClient(({recipes}) => recipes),
  },
  Mutation: {
    foodDiaryEntryCreate: (_, {input}, context) => {
      // All entries are built before the diary is touched, so one refused amount leaves it
      // unchanged. Null items are skipped.
      const entries = input.flatMap(item => (item ? [newEntry(item, context)] : []));
      ownClient(context).diary.unshift(...entries);
      return {entries};
    },
    foodDiaryEntryUpdate: (_, {input: {id, ...changes}}, context) => {
      // A change without an amount passes as 1. Kcal and macros are not recalculated here, so a
      // new amount has to bring its own.
      if ((changes.amount ?? 1) <= 0) refuse('The amount lies above 0');
      return {entry: change(find(ownClient(context).diary, id), changes)};
    },
    foodDiaryEntryDelete: (_, {id}, context) => !!remove(ownClient(context).diary, id),
    favoriteMeal: (_, {input: {mealId, mealGroupId, mealPlanId}}, context) => {
      const {favourites} = ownClient(context);
      // Looked up for the check alone; the result is not used.
      find(context.store.meals, mealId, 'meal');
      // A missing group is compared as null, the form in which it is stored. Without that, a
      // recipe book favourite sent without a group would be added again on each call.
      const isKnown = favourites.some(one => one.mealId === mealId && one.mealGroupId === (mealGroupId ?? null));
      if (!isKnown) favourites.unshift({mealId, mealGroupId: mealGroupId ?? null, mealPlanId: mealPlanId ?? null});
      return true;
    },
    unfavoriteMeal: (_, {input: {mealId, mealGroupId}}, context) => {
      const client = ownClient(context);
      // Without a group the meal disappears from all groups; with one, its favourites elsewhere
      // stay.
      client.favourites = client.favourites.filter(
        one => one.mealId !== mealId || (mealGroupId && one.mealGroupId !== mealGroupId),
      );
      return true;
    },
    rateMeal: (_, {input: {profileId, mealId, rating, reasons}}, context) => {
      // Both ends are allowed. Rating a meal again replaces the earlier rating, under a new id.
      if (rating < 0 || rating > 4) refuse('A rating lies between 0 and 4');
      clientById(context, profileId).ratings[mealId] = {id: newId(), rating, reasons};
      return {meal: find(context.store.meals, mealId, 'meal')};
    },
    mealPlanRetryPdf: (_, {mealPlanId}, {store}) => ({mealPlan: find([store.mealPlan], mealPlanId, 'meal plan')}),
    createClientRecipeWithItems: (_, {recipe: {name, description, imageFileId}, items}, context) => {
      if (!name?.trim()) refuse('A recipe needs a name');
      const recipe = {
        id: newId(),
        name,
        description,
        image: context.store.fileById(imageFileId),
        items: items.map(item => recipeItem(item, context.store.foods)),
      };
      ownClient(context).recipes.unshift(recipe);
      return recipe;
    },
    // An omitted imageFileId is told apart from null: omitted hands on undefined, while null still
    // goes through fileById.
    updateClientRecipe: (_, {id, input: {imageFileId, ...changes}}, context) =>
      change(ownRecipe(context, id), {
        ...changes,
        image: imageFileId === undefined ? undefined : context.store.fileById(imageFileId),
      }),
    // Replaces the whole list rather than merging. Items get new ids and their kcal and nutrients
    // are worked out again, so ids from before no longer match.
    updateClientRecipeItems: (_, {id, items}, context) =>
      Object.assign(ownRecipe(context, id), {items: items.map(item => recipeItem(item, context.store.foods))}),
    archiveClientRecipe: (_, {id}, context) => !!remove(ownClient(context).recipes, id, 'recipe'),
  },
};
