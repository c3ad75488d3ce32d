/*
 * Keeps the shopping list of the current profile in a reducer, loads and saves it on the device
 * and offers it to the app through two contexts. Actions only dispatch; the resulting state then
 * reaches consumers through memoized values and storage through an effect. The ingredients aren't
 * part of the state: they are worked out from the meals and the shop's categories, and the
 * client's own items are appended.
 */
import {type ReactNode, useEffect, useMemo, useReducer, useState} from 'react';

import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';

import {ShoppingListContext, ShoppingListMealsContext} from './ShoppingListContext';
import {getUsedIngredients, type ShoppingListItem} from './shoppingListItems';
import {initialState, type MealForServings, shoppingListReducer, type ToggledItem} from './shoppingListReducer';
import {getPersistedState, persistState} from './storedShoppingList';
import {useShoppingCategories} from './useShoppingCategories';

/** Each profile has its own list, so a client with two coaches has two. */
function useStoredList() {
  const {profileId} = useProfile();
  const [state, dispatch] = useReducer(shoppingListReducer, initialState);
  // The profile that `state` belongs to. Both change together, so a list is never saved for another profile.
  const [ownerId, setOwnerId] = useState('');

  // Runs during render, so the children don't get to see the previous profile's list. Setting the
  // owner makes the condition false in the next pass, which ends the repetition. While `profileId`
  // is empty, the current list and its owner stay.
  if (profileId && profileId !== ownerId) {
    setOwnerId(profileId);
    dispatch({type: 'REHYDRATE', payload: getPersistedState(profileId)});
  }
  useEffect(() => {
    // Skipped until a list has been loaded. Otherwise the empty initial state could be saved in
    // place of the stored one.
    if (ownerId) persistState(ownerId, state);
  }, [ownerId, state]);

  return {state, dispatch, isHydrated: ownerId !== ''};
}

/** Mounted when the app starts, so don't import screens here. */
export function ShoppingListProvider({children}: {children: ReactNode}) {
  const {t} = useMobileTranslation({keyPrefix: 'shopping'});
  const {state, dispatch, isHydrated} = useStoredList();
  const {meals, freeFormItems} = state;

  // Stable, so the rows of the list don't re-render.
  const actions = useMemo(
    () => ({
      setShoppingListMeal: (payload: MealForServings) => dispatch({type: 'SET_MEAL', payload}),
      removeShoppingListMeal: (meal: string) => {
        dispatch({type: 'REMOVE_MEAL', payload: {meal}});
        // The action doesn't name the meal, so what comes back depends on the reducer's state at
        // the time of the call.
        return {undoRemoveShoppingListMeal: () => dispatch({type: 'UNDO'})};
      },
      removeShoppingList: () => dispatch({type: 'SET_LIST', payload: {meals: [], checkedItems: {}, freeFormItems: []}}),
      toggleItem: (payload: ToggledItem) => dispatch({type: 'TOGGLE_ITEM', payload}),
    }),
    [dispatch],
  );
  const mealsContext = useMemo(
    () => ({
      setShoppingListMeal: actions.setShoppingListMeal,
      // Gives whole servings: 2.7 becomes 2 and a meal that isn't found gives 0. The last `|| 0`
      // turns NaN into 0.
      getMealServings: (fingerprint: string) =>
        Math.trunc(meals.find(entry => entry.fingerprint === fingerprint)?.servings ?? 0) || 0,
    }),
    [meals, actions],
  );

  const {defaultCategory, allShoppingCategories} = useShoppingCategories();
  const items = useMemo(
    () => [...getUsedIngredients(meals, defaultCategory, allShoppingCategories), ...freeFormItems],
    [meals, freeFormItems, defaultCategory, allShoppingCategories],
  );
  const list = useMemo(
    () => ({
      ...actions,
      ...mealsContext,
      state,
      isHydrated,
      items,
      // Builds on the own items in `state`, so this function changes with the list, unlike those
      // in `actions`.
      createFreeFormItem: (name: string) => {
        const item = createFreeFormItem(name, t('freeform_item_category'));
        dispatch({type: 'SET_LIST', payload: {freeFormItems: [...state.freeFormItems, item]}});
      },
    }),
    [actions, mealsContext, state, isHydrated, items, dispatch, t],
  );

  return (
    <ShoppingListMealsContext value={mealsContext}>
      <ShoppingListContext value={list}>{children}</ShoppingListContext>
    </ShoppingListMealsContext>
  );
}

/**
 * The time and a random part form the id, so two items with the same name can be told apart. With
 * an amount of 0 the row shows only the name.
 */
const createFreeFormItem = (name: string, category: string): ShoppingListItem => ({
  id: `own-item-${Date.now()}-${Math.random().toString(36).slice(2)}`,
  type: 'freeForm',
  amount: 0,
  name,
  // Sorted after the shop's categories.
  shoppingCategory: {id: '', name: category, order: 99},
});
