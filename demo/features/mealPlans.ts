/*
 * Builds the meals, plans and shopping categories that the store shares, and from them each
 * client's plans, favourites and ratings. `createMealPlanData` has to run first, because
 * `createMealPlanRecords` picks from its result. Clients refer to the shared plan objects, and
 * favourites hold just ids that are resolved when they are read. A plan's PDF isn't stored either:
 * the time of the request is kept, and its status is worked out from that on each read.
 */
import {assignDefined, clientById, findOrThrow, requireClient, resolveFromClient, throwGraphQLError} from '../access';
import {daysAgo, newestFirst, now} from '../dates';
import type {DemoFeature} from '../feature';
import {newId, stableId} from '../ids';
import {document, pdfStatus} from '../media';
import type {ClientSeed} from '../people';
import {imageFile} from '../pictures';
import type {Meal, MealGroup, MealPlan, MealRating, Resolvers, ShoppingCategory} from '../resolverTypes.generated';
import type {Client, DemoStore} from '../store';

import {FOODS} from './foods';
import {createMeals, MEAL_TIMES, tagId} from './meals';
import {toRecipeBookMeal} from './recipes';

export interface MealPlanData {
  meals: Meal[];
  mealPlans: MealPlan[];
  /** The first meal plan, which every client has */
  mealPlan: MealPlan;
  /** When each plan's PDF was requested, by plan id */
  mealPlanPdfs: Record<string, string>;
  shoppingCategories: ShoppingCategory[];
}

/**
 * A meal and a group together identify a favourite, so one meal can be a favourite in several
 * groups and in the recipe book at once. `mealPlanId` isn't compared.
 */
interface Favourite {
  mealId: string;
  /** Null, like `mealPlanId`, for a meal from the recipe book */
  mealGroupId: string | null;
  mealPlanId: string | null;
}

export interface MealPlanRecords {
  mealPlans: MealPlan[];
  /** Newest first */
  favourites: Favourite[];
  /** By the meal's id */
  ratings: Record<string, MealRating>;
}

/** The client's percentage of the meals in a shared group, by plan name */
const PORTIONS: Record<string, number> = {'Lean and strong': 50, 'Weeks on the road': 33};
/**
 * Names the plan when it is created, and is compared again in `mealPlanFile`.
 */
const PLAN_WITH_FAILING_PDF = 'Meat-free month';

/**
 * The id depends on the name alone, so renaming a plan changes it. 'Lean and strong' has an id
 * without the name in its seed.
 */
function createMealPlan(name: string, text: string, publishedDaysAgo: number, groups: MealGroup[]): MealPlan {
  return {
    id: stableId(name === 'Lean and strong' ? 'meal plan' : `meal plan ${name}`),
    name,
    type: 'mealPlan',
    publishedAt: daysAgo(publishedDaysAgo, '10:15'),
    introTextHtml: `<p>${text} <strong>Swap freely</strong>: the meals of a group hold about the same energy.</p>`,
    image: imageFile('meal', name),
    mealGroups: groups,
    mealGroupsOverride: [],
    macroTiming: {
      id: stableId('macro timing'),
      name: 'The same every day',
      macroSplitEntry: {
        id: stableId('macro split'),
        name: 'Balanced',
        type: 'macros',
        split: {protein: 30, carbohydrate: 40, fat: 30},
      },
    },
  };
}

/**
 * The plan isn't part of the seed, so group names must differ across plans. Otherwise two groups
 * would share an id, and the `mealGroup` query would return the first.
 */
export const groupId = (name: string) => stableId(`meal group ${name}`);

export function createMealPlanData(): MealPlanData {
  const meals = createMeals();
  // Fills the group with the meals that carry the tag. A meal with two matching tags lands in two
  // groups, as 'Red lentil soup' does in Lunch and Dinner.
  const group = (name: string, tag: Parameters<typeof tagId>[0] | null, shared = false): MealGroup => ({
    id: groupId(name),
    name,
    shared,
    meals: meals.filter(({tags}) => tag && tags?.includes(tagId(tag))),
  });
  const main = createMealPlan(
    'Lean and strong',
    'Pick one meal from each group every day.',
    9,
    MEAL_TIMES.map(name => group(name, name, name === 'Dinner')),
  );
  // Gives the group another name under the same id. The group in `mealGroups` is still called
  // 'Snack'.
  main.mealGroupsOverride = [{id: groupId('Snack'), name: 'Small hunger'}];
  const mealPlans = [
    main,
    createMealPlan('Weeks on the road', 'For hotel rooms and stations.', 1, [
      group('On the way', 'Quick'),
      group('At the table', 'Salads', true),
      // Empty group
      group('In the hotel room', null),
    ]),
    createMealPlan(PLAN_WITH_FAILING_PDF, 'Four weeks without meat.', 20, [group('All day', 'Vegetarian')]),
  ];
  // Just the first plan starts with a requested PDF. The categories keep the order in which
  // `FOODS` first mentions them, with the default one last. Their ids use the same seed as
  // `shoppingCategoryId` of the ingredients in `createMeals`, and the two must stay alike.
  return {
    meals,
    mealPlans,
    mealPlan: main,
    mealPlanPdfs: {[main.id]: daysAgo(9)},
    shoppingCategories: [...new Set(FOODS.map(([, category]) => category)), 'Everything else'].map((name, order) => ({
      id: stableId(`category ${name}`),
      name,
      order,
      isDefault: name === 'Everything else',
    })),
  };
}

export function createMealPlanRecords(
  {key, week, hasManyMealPlans}: ClientSeed,
  {mealPlan, mealPlans, meals}: MealPlanData,
): MealPlanRecords {
  // A null group makes both ids null, which marks a favourite from the recipe book.
  const favourite = (meal: Meal, group: string | null): Favourite => ({
    mealId: meal.id,
    mealGroupId: group && groupId(group),
    mealPlanId: group && mealPlan.id,
  });
  // The name must match a meal exactly, because a miss gives undefined and reading its id then
  // throws.
  const named = (name: string) => meals.find(meal => meal.name === name)!;
  const dinners = mealPlan.mealGroups?.find(({name}) => name === 'Dinner')?.meals ?? [];
  // Both cases hand out the shared plans, not copies. 'Chocolate banana cream' has no Breakfast
  // tag, so `isOnPlan` finds it missing from that group and the app gets `existsOnMealPlan:
  // false`.
  return {
    mealPlans: hasManyMealPlans ? mealPlans : [mealPlan],
    favourites:
      week <= 1
        ? []
        : [
            favourite(named('Overnight oats with blueberries'), 'Breakfast'),
            favourite(named('Chicken and quinoa salad'), 'Lunch'),
            // Removed from the plan since.
            favourite(named('Chocolate banana cream'), 'Breakfast'),
            favourite(named('Apple with peanut butter'), null),
            ...dinners.map(meal => favourite(meal, 'Dinner')),
          ],
    ratings: {[meals[0]!.id]: {id: stableId(`rating ${key}`), rating: 4, reasons: []}},
  };
}

const groupsOf = (plans: readonly MealPlan[]) => plans.flatMap(({mealGroups}) => mealGroups ?? []);

/**
 * Group and meal must match together. A favourite from the recipe book has a null group, which
 * equals no group's id, so the result is false.
 */
const isOnPlan = (client: Client, {mealId, mealGroupId}: Favourite) =>
  groupsOf(client.mealPlans).some(({id, meals}) => id === mealGroupId && meals?.some(meal => meal.id === mealId));

/** The favourite's current version, from the plan or the recipe book. */
export const favouriteMeal = (store: DemoStore, client: Client, {mealId, mealGroupId}: Favourite) => {
  const meal = findOrThrow(store.meals, mealId, 'meal');
  return mealGroupId ? meal : toRecipeBookMeal(meal, client);
};

/**
 * The failing plan passes through the same waiting states as the others. Only when its status
 * would become 'ready' is it turned into 'failed', and no file is returned.
 */
function mealPlanFile({id, name}: Partial<MealPlan>, {mealPlanPdfs}: DemoStore) {
  const askedAt = mealPlanPdfs[id!];
  const status = pdfStatus(askedAt);
  const isReady = status === 'ready' && name !== PLAN_WITH_FAILING_PDF;
  return {
    file: isReady ? document(`${name}.pdf`, 'generatedMealPlan') : null,
    updatedAt: askedAt,
    pdfStatus: status === 'ready' && !isReady ? ('failed' as const) : status,
  };
}

const resolvers: Resolvers = {
  Query: {
    mealPlan: (_, {id}, {store}) => findOrThrow(store.mealPlans, id, 'meal plan'),
    loadPublishedMealPlanForClient: (_, {id}, {store}) => findOrThrow(store.mealPlans, id, 'meal plan'),
    mealGroup: (_, {id}, {store}) => findOrThrow(groupsOf(store.mealPlans), id, 'meal group'),
    publishedMeal: (_, {id}, {store}) => findOrThrow(store.meals, id, 'meal'),
    shoppingCategories: (_, __, {store}) => store.shoppingCategories,
  },
  FitnessPackage: {
    latestMealPlanSentAt: (_, __, {client}) => client?.mealPlans[0]?.publishedAt ?? null,
    mealPlans: (_, {latest, orderBy}, {client, store}) => {
      // Sorting works in place, so it needs this copy. Without it the query would reorder the
      // stored list, whose first plan is the one that the update notification picks.
      const plans = [...(client?.mealPlans ?? store.mealPlans)];
      if (orderBy === 'published') plans.sort(newestFirst(({publishedAt}) => publishedAt));
      return plans.slice(0, latest ?? undefined);
    },
  },
  MealPlan: {
    mealPlanFile: (plan, _, {store}) => mealPlanFile(plan, store),
    portions: ({name}, _, {client}) => {
      // Gives a percentage only when the request has a client and the plan is listed in
      // `PORTIONS`.
      const portionSize = PORTIONS[name ?? ''];
      return client && portionSize ? [{profileId: client.id, portionSize}] : [];
    },
    calorieGoalForProfile: (_, {profileId}, context) => clientById(context, profileId).dailyIntake.kcal ?? null,
  },
  Meal: {
    richNutrients: ({nutrients}, {limit}) => {
      const badges = [
        (nutrients?.protein ?? 0) > 25 ? 'High in protein' : '',
        (nutrients?.fiber ?? 0) > 8 ? 'High in fibre' : '',
      ];
      // The limit applies after the empty entries are gone, so a meal that is high in fibre only
      // still shows its badge with a limit of 1.
      return badges.filter(Boolean).slice(0, limit ?? undefined);
    },
    // Without a group the question is whether the meal is a favourite from the recipe book, not
    // whether it is one anywhere.
    favourited: ({id}, {mealGroupId}, {client}) =>
      !!client?.favourites.some(one => one.mealId === id && one.mealGroupId === (mealGroupId ?? null)),
    rating: ({id}, {profileId}, context) =>
      (id && (profileId ? clientById(context, profileId) : context.client)?.ratings[id]) || null,
  },
  MealIngredient: {
    amountPrint: ({amount, unitSize}, {servings}) => {
      const grams = (amount ?? 0) * (servings ?? 1);
      // Pieces are rounded to halves. With a unit size of 60, 110 g is 1.83 pieces; doubled and
      // rounded that is 4, and halved again it prints '2 pc. (110 g)'.
      return unitSize
        ? `${Math.round((grams / unitSize) * 2) / 2} pc. (${Math.round(grams)} g)`
        : `${Math.round(grams)} g`;
    },
  },
  Profile: {
    favoriteMealSections: resolveFromClient(({favourites, mealPlans}) => {
      // Sections come from the client's current plans, so a favourite whose group is on none of
      // them adds no section.
      const groups = groupsOf(mealPlans).filter(({id}) => favourites.some(({mealGroupId}) => mealGroupId === id));
      const hasBook = favourites.some(({mealGroupId}) => !mealGroupId);
      return [
        ...groups.map(({id, name}) => ({id, name})),
        ...(hasBook ? [{id: 'recipeBook', name: 'Recipe book'}] : []),
      ];
    }),
    favoriteMeals: resolveFromClient((client, {first, offset, mealGroupId, includeRecipeBook}, {store}) =>
      client.favourites
        .filter(favourite => {
          // A given group decides alone. Without one, `includeRecipeBook` narrows the list to
          // favourites from the recipe book, and otherwise everything passes. Paging comes after
          // this filter, with 20 entries unless `first` is given.
          if (mealGroupId) return favourite.mealGroupId === mealGroupId;
          return !includeRecipeBook || !favourite.mealGroupId;
        })
        .slice(offset ?? 0, (offset ?? 0) + (first ?? 20))
        .map(favourite => ({
          ...favourite,
          existsOnMealPlan: isOnPlan(client, favourite),
          meal: favouriteMeal(store, client, favourite),
        })),
    ),
  },
  Mutation: {
    favoriteMeal: (_, {input: {mealId, mealGroupId, mealPlanId}}, context) => {
      const {favourites} = requireClient(context);
      findOrThrow(context.store.meals, mealId, 'meal');
      const isKnown = favourites.some(one => one.mealId === mealId && one.mealGroupId === (mealGroupId ?? null));
      // Adding at the front keeps the list newest first. A repeated request leaves the existing
      // entry where it is.
      if (!isKnown) favourites.unshift({mealId, mealGroupId: mealGroupId ?? null, mealPlanId: mealPlanId ?? null});
      return true;
    },
    unfavoriteMeal: (_, {input: {mealId, mealGroupId}}, context) => {
      const client = requireClient(context);
      // Keeps an entry if either part differs, so the same meal stays a favourite in other groups.
      client.favourites = client.favourites.filter(
        one => one.mealId !== mealId || one.mealGroupId !== (mealGroupId ?? null),
      );
      return true;
    },
    rateMeal: (_, {input: {profileId, mealId, rating, reasons}}, context) => {
      if (rating < 0 || rating > 4) throwGraphQLError('The rating must be between 0 and 4');
      const meal = findOrThrow(context.store.meals, mealId, 'meal');
      // A client has one rating per meal, and a new one replaces the old, including its id.
      clientById(context, profileId).ratings[mealId] = {id: newId(), rating, reasons};
      return {meal};
    },
    mealPlanRetryPdf: (_, {mealPlanId}, {store}) => {
      const mealPlan = findOrThrow(store.mealPlans, mealPlanId, 'meal plan');
      // Storing a new request time is all that a retry needs, since `mealPlanFile` derives the
      // status from it.
      assignDefined(store.mealPlanPdfs, {[mealPlan.id]: now()});
      return {mealPlan};
    },
  },
};

export const mealPlans: DemoFeature = {
  resolvers,
  widgets: ['mealPlan', 'mealFavorites', 'shoppingList'],
  notifications: {
    'Your meal plans were updated': () => ({type: 'updatedMealPlans'}),
    'Your meal plan was updated': ({mealPlans: [plan]}) => {
      // The plan object can be shared with other clients, who then see the new date as well.
      if (plan) plan.publishedAt = now();
      return {type: 'updatedMealPlan', planId: plan?.id};
    },
  },
};
