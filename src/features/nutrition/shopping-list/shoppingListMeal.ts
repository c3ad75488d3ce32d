import {calculateEnergy, type Macros} from '@/shared/nutrition';

interface Ingredient {
  foodId: string | null;
  name: string | null;
  /** In grams, for one serving. */
  amount: number | null;
  /** The weight of one piece in grams. */
  unitSize: number | null;
  shoppingCategoryId: string | null;
}

/** The fields of a meal that the shopping list uses. It stores the whole object. */
export interface ShoppingListMealData {
  id: string;
  name: string | null;
  image?: {thumbnailPath: string | null} | null;
  /** In grams, for one serving. */
  nutrients: Macros | null;
  ingredients: readonly Ingredient[] | null;
}

/**
 * Identifies a meal on the list. It changes when the coach edits the meal. Stored lists contain it, so don't change the format.
 */
export const getMealFingerprint = ({id, nutrients}: Pick<ShoppingListMealData, 'id' | 'nutrients'>) =>
  `${id}:${nutrients ? calculateEnergy(nutrients) : 0}`;
