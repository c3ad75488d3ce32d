import type {MealToShopFor} from './shoppingListMeal';

export interface ShoppingListCategory {
  id: string;
  name: string;
  order: number;
}

/** A meal that the client shops for. */
export interface ShoppingListMeal {
  mealPlanId?: string;
  mealGroupId?: string;
  fingerprint: string;
  meal: MealToShopFor;
  servings: number;
}

/** Something to buy. */
export interface ShoppingListItem {
  /** The food's, so that it is one item whatever meals it goes into. */
  id: string;
  /** Of a meal, or written by the client. */
  type: 'ingredient' | 'freeForm';
  name: string;
  /** In grams; 0 for what the client has written. */
  amount: number;
  /** In grams, of one piece. */
  unitSize?: number;
  shoppingCategory: ShoppingListCategory;
}

type Ingredient = NonNullable<MealToShopFor['ingredients']>[number];

/** A food that the server has no id for is known by its name: without one it would merge with the next. */
const getItemId = ({foodId, name}: Ingredient) => foodId ?? name ?? '';

export const getUsedItemIds = (meals: readonly ShoppingListMeal[]) =>
  new Set(meals.flatMap(({meal}) => meal.ingredients ?? []).map(getItemId));

type ServerCategory = {[Field in keyof ShoppingListCategory]: ShoppingListCategory[Field] | null} & {id: string};

export const getShoppingCategoryData = ({id, name, order}: ServerCategory): ShoppingListCategory => ({
  id,
  name: name ?? '',
  order: order ?? 0,
});

/** What the meals need, each food once. Its name and its category are those of the first meal that brings it. */
export function getUsedIngredients(
  meals: readonly ShoppingListMeal[],
  defaultCategory: ShoppingListCategory,
  allShoppingCategories: readonly ShoppingListCategory[],
): ShoppingListItem[] {
  const categories = new Map(allShoppingCategories.map(category => [category.id, category]));
  const items = new Map<string, ShoppingListItem>();
  for (const {meal, servings} of meals) {
    for (const ingredient of meal.ingredients ?? []) {
      const id = getItemId(ingredient);
      const amount = (ingredient.amount ?? 0) * servings;
      const known = items.get(id);
      if (known) known.amount += amount;
      else {
        items.set(id, {
          id,
          type: 'ingredient',
          name: ingredient.name ?? '',
          amount,
          unitSize: ingredient.unitSize ?? undefined,
          shoppingCategory: categories.get(ingredient.shoppingCategoryId ?? '') ?? defaultCategory,
        });
      }
    }
  }
  return [...items.values()];
}
