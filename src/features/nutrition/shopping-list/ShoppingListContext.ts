import {createContext} from 'react';

import type {ShoppingListItem} from './shoppingListItems';
import {initialState, type MealForServings, type ShoppingListState, type ToggledItem} from './shoppingListReducer';

interface ShoppingListMeals {
  /** Returns 0 for meals that aren't on the list. */
  getMealServings: (fingerprint: string) => number;
  /** Adds a meal or changes its servings. */
  setShoppingListMeal: (meal: MealForServings) => void;
}

interface ShoppingList extends ShoppingListMeals {
  state: ShoppingListState;
  /** False until the list has been read from the device. Until then it looks empty. */
  isHydrated: boolean;
  /** Ingredients of the meals and the client's own items. */
  items: readonly ShoppingListItem[];
  createFreeFormItem: (name: string) => void;
  removeShoppingListMeal: (fingerprint: string) => {undoRemoveShoppingListMeal: () => void};
  removeShoppingList: () => void;
  toggleItem: (item: ToggledItem) => void;
}

const throwMissingProvider = () => {
  throw new Error('The shopping list must be used within a ShoppingListProvider');
};

const noMeals: ShoppingListMeals = {getMealServings: () => 0, setShoppingListMeal: throwMissingProvider};

/** Contains only the meals, so the cards of a meal plan don't re-render when an item is checked. */
export const ShoppingListMealsContext = createContext(noMeals);

/** The shopping list only exists on the device. */
export const ShoppingListContext = createContext<ShoppingList>({
  ...noMeals,
  state: initialState,
  isHydrated: false,
  items: [],
  createFreeFormItem: throwMissingProvider,
  removeShoppingListMeal: throwMissingProvider,
  removeShoppingList: throwMissingProvider,
  toggleItem: throwMissingProvider,
});
