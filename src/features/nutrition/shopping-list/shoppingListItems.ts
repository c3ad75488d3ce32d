import type {ShoppingListMealData} from './shoppingListMeal';

export interface ShoppingListCategory {
  id: string;
  name: string;
  order: number;
}

export interface ShoppingListMeal {
  mealPlanId?: string;
  mealGroupId?: string;
  fingerprint: string;
  meal: ShoppingListMealData;
  servings: number;
}

export interface ShoppingListItem {
  /** The food's ID, so that an ingredient of several meals is one item. */
  id: string;
  /** An ingredient of a meal, or an item that the client has added. */
  type: 'ingredient' | 'freeForm';
  name: string;
  /** In grams. 0 for the client's own items. */
  amount: number;
  /** The weight of one piece in grams. */
  unitSize?: number;
  shoppingCategory: ShoppingListCategory;
}

type Ingredient = NonNullable<ShoppingListMealData['ingredients']>[number];

/** Foods without an ID are identified by name. Otherwise they would all be merged. */
const getItemId = ({foodId, name}: Ingredient) => foodId ?? name ?? '';

export const getUsedItemIds = (meals: readonly ShoppingListMeal[]) =>
  new Set(meals.flatMap(({meal}) => meal.ingredients ?? []).map(getItemId));

type ServerCategory = {[Field in keyof ShoppingListCategory]: ShoppingListCategory[Field] | null} & {id: string};

export const getShoppingCategoryData = ({id, name, order}: ServerCategory): ShoppingListCategory => ({
  id,
  name: name ?? '',
  order: order ?? 0,
});

/** Lists each food once. Its name and category come from the first meal that contains it. */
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
      const existing = items.get(id);
      if (existing) existing.amount += amount;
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
