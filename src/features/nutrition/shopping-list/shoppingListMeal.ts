import {calculateEnergy, type Macros} from '@/shared/nutrition';

interface Ingredient {
  foodId: string | null;
  name: string | null;
  /** In grams, for one serving. */
  amount: number | null;
  /** In grams, of one piece. */
  unitSize: number | null;
  shoppingCategoryId: string | null;
}

/** What the shopping list reads of a meal. It keeps the whole record. */
export interface MealToShopFor {
  id: string;
  name: string | null;
  image?: {thumbnailPath: string | null} | null;
  /** In grams, for one serving. */
  nutrients: Macros | null;
  ingredients: readonly Ingredient[] | null;
}

/** By this the list knows a meal: one that the coach has changed since is another. Stored lists hold it, so it stays as it is. */
export const getMealFingerprint = ({id, nutrients}: Pick<MealToShopFor, 'id' | 'nutrients'>) =>
  `${id}:${nutrients ? calculateEnergy(nutrients) : 0}`;
