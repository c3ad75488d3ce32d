import {useContext} from 'react';

import {ShoppingListMealsContext} from './ShoppingListContext';
import {getMealFingerprint, type ShoppingListMealData} from './shoppingListMeal';

/** Returns 0 if the meal isn't on the shopping list. */
export const useMealServings = (meal: Pick<ShoppingListMealData, 'id' | 'nutrients'>) =>
  useContext(ShoppingListMealsContext).getMealServings(getMealFingerprint(meal));
