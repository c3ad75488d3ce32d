import {createContext} from 'react';

import type {ShoppingListItem} from './shoppingListItems';
import {initialState, type MealForServings, type ShoppingListState, type ToggledItem} from './shoppingListReducer';

interface MealsToShopFor {
  /** 0 for a meal that isn't on the list. */
  getMealServings: (fingerprint: string) => number;
  /** Puts a meal on the list, or changes its servings. */
  setShoppingListMeal: (meal: MealForServings) => void;
}

interface ShoppingList extends MealsToShopFor {
  state: ShoppingListState;
  /** The list was read from the phone. Before that it looks empty, and may not be. */
  isHydrated: boolean;
  /** What to buy: for the meals, and what the client has written. */
  items: readonly ShoppingListItem[];
  createFreeFormItem: (name: string) => void;
  removeShoppingListMeal: (fingerprint: string) => {undoRemoveShoppingListMeal: () => void};
  removeShoppingList: () => void;
  toggleItem: (item: ToggledItem) => void;
}

const withoutProvider = () => {
  throw new Error('The shopping list needs a ShoppingListProvider around the screens');
};

const noMeals: MealsToShopFor = {getMealServings: () => 0, setShoppingListMeal: withoutProvider};

/** The meals alone, which change seldom: the cards of a long meal plan don't follow every tick. */
export const ShoppingListMealsContext = createContext(noMeals);

/** The client's shopping list, which lives on the phone alone. */
export const ShoppingListContext = createContext<ShoppingList>({
  ...noMeals,
  state: initialState,
  isHydrated: false,
  items: [],
  createFreeFormItem: withoutProvider,
  removeShoppingListMeal: withoutProvider,
  removeShoppingList: withoutProvider,
  toggleItem: withoutProvider,
});
