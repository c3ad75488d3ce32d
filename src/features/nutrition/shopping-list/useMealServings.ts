import {useContext} from 'react';

import {ShoppingListMealsContext} from './ShoppingListContext';
import {getMealFingerprint, type MealToShopFor} from './shoppingListMeal';

/** For how many servings of the meal the client shops: 0 when it isn't on the list. */
export const useMealServings = (meal: Pick<MealToShopFor, 'id' | 'nutrients'>) =>
  useContext(ShoppingListMealsContext).getMealServings(getMealFingerprint(meal));
