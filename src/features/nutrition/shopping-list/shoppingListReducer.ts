import {getUsedItemIds, type ShoppingListItem, type ShoppingListMeal} from './shoppingListItems';
import {getMealFingerprint, type MealToShopFor} from './shoppingListMeal';

/** By the item's id: how much of it is in the basket, in grams. What the client has written has 0, and counts by its entry. */
export type CheckedItems = Readonly<Record<string, {amount: number}>>;

export interface ShoppingListState {
  /** The one set last is at the end. */
  meals: readonly ShoppingListMeal[];
  checkedItems: CheckedItems;
  freeFormItems: readonly ShoppingListItem[];
  /** As all was before the last removal of a meal, with what was before that. */
  prevState: ShoppingListState | null;
}

export interface MealForServings {
  mealPlanId?: string | null;
  mealGroupId?: string | null;
  meal: MealToShopFor;
  servings: number;
}

/** As it shows on the row that was pressed. */
export interface ToggledItem {
  id: string;
  amount: number;
  checked: boolean;
}

export type ShoppingListAction =
  | {type: 'REHYDRATE'; payload: ShoppingListState}
  | {type: 'SET_LIST'; payload: Partial<Omit<ShoppingListState, 'prevState'>>}
  | {type: 'TOGGLE_ITEM'; payload: ToggledItem}
  | {type: 'SET_ITEM'; payload: {id: string; amount: number}}
  | {type: 'SET_MEAL'; payload: MealForServings}
  | {type: 'REMOVE_MEAL'; payload: {meal: string}}
  | {type: 'UNDO'};

export const initialState: ShoppingListState = {meals: [], checkedItems: {}, freeFormItems: [], prevState: null};

/** Each holds a whole list, and all of them are stored: a browser keeps no more than 5 MB. */
const UNDO_STEPS = 20;

const withSteps = (state: ShoppingListState, steps: number): ShoppingListState => ({
  ...state,
  prevState: steps > 0 && state.prevState ? withSteps(state.prevState, steps - 1) : null,
});

export const filterMeal = (fingerprint: string) => (entry: ShoppingListMeal) => entry.fingerprint !== fingerprint;

function toggleItem(checkedItems: CheckedItems, {id, amount, checked}: ToggledItem): CheckedItems {
  if (checked) {
    const {[id]: _, ...others} = checkedItems;
    return others;
  }
  // The row shows what is still missing.
  return {...checkedItems, [id]: {amount: (checkedItems[id]?.amount ?? 0) + amount}};
}

/** Without the ticks of foods that no meal needs any more. */
function removeStrayCheckedItems(state: ShoppingListState): CheckedItems {
  const known = getUsedItemIds(state.meals);
  for (const {id} of state.freeFormItems) known.add(id);
  return Object.fromEntries(Object.entries(state.checkedItems).filter(([id]) => known.has(id)));
}

function removeMeal(state: ShoppingListState, fingerprint: string): ShoppingListState {
  const next = {...state, meals: state.meals.filter(filterMeal(fingerprint))};
  return {...next, checkedItems: removeStrayCheckedItems(next), prevState: withSteps(state, UNDO_STEPS - 1)};
}

function setMeal(state: ShoppingListState, {mealPlanId, mealGroupId, meal, servings}: MealForServings) {
  const fingerprint = getMealFingerprint(meal);
  const entry: ShoppingListMeal = {
    mealPlanId: mealPlanId ?? undefined,
    mealGroupId: mealGroupId ?? undefined,
    fingerprint,
    meal,
    servings: Math.trunc(servings),
  };
  return {...state, meals: [...state.meals.filter(filterMeal(fingerprint)), entry]};
}

export function shoppingListReducer(state: ShoppingListState, action: ShoppingListAction): ShoppingListState {
  switch (action.type) {
    case 'REHYDRATE':
      return action.payload;
    case 'SET_LIST':
      return {...state, ...action.payload};
    case 'TOGGLE_ITEM':
      return {...state, checkedItems: toggleItem(state.checkedItems, action.payload)};
    case 'SET_ITEM':
      return {...state, checkedItems: {...state.checkedItems, [action.payload.id]: {amount: action.payload.amount}}};
    case 'SET_MEAL':
      return setMeal(state, action.payload);
    case 'REMOVE_MEAL':
      return removeMeal(state, action.payload.meal);
    case 'UNDO':
      // A list from an older version of the app may lack a part.
      return state.prevState ? {...initialState, ...state.prevState} : state;
    default:
      return state;
  }
}
