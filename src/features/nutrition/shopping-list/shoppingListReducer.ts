import {getUsedItemIds, type ShoppingListItem, type ShoppingListMeal} from './shoppingListItems';
import {getMealFingerprint, type ShoppingListMealData} from './shoppingListMeal';

/** The checked amount of each item in grams, by item ID. The client's own items have an amount of 0. */
export type CheckedItems = Readonly<Record<string, {amount: number}>>;

export interface ShoppingListState {
  /** The meal that was added or changed last comes last. */
  meals: readonly ShoppingListMeal[];
  checkedItems: CheckedItems;
  freeFormItems: readonly ShoppingListItem[];
  /** The state before the last removal of a meal, which contains the earlier ones. */
  prevState: ShoppingListState | null;
}

export interface MealForServings {
  mealPlanId?: string | null;
  mealGroupId?: string | null;
  meal: ShoppingListMealData;
  servings: number;
}

/** The item as displayed in the row that was pressed. */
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

/** Each step contains a whole list, and all of them are stored. Browsers limit storage to 5 MB. */
const UNDO_STEPS = 20;

const limitUndoSteps = (state: ShoppingListState, steps: number): ShoppingListState => ({
  ...state,
  prevState: steps > 0 && state.prevState ? limitUndoSteps(state.prevState, steps - 1) : null,
});

export const filterMeal = (fingerprint: string) => (entry: ShoppingListMeal) => entry.fingerprint !== fingerprint;

function toggleItem(checkedItems: CheckedItems, {id, amount, checked}: ToggledItem): CheckedItems {
  if (checked) {
    const {[id]: _, ...others} = checkedItems;
    return others;
  }
  // The row shows the amount that isn't checked yet.
  return {...checkedItems, [id]: {amount: (checkedItems[id]?.amount ?? 0) + amount}};
}

/** Removes items that no meal needs any more. */
function removeStrayCheckedItems(state: ShoppingListState): CheckedItems {
  const usedIds = getUsedItemIds(state.meals);
  for (const {id} of state.freeFormItems) usedIds.add(id);
  return Object.fromEntries(Object.entries(state.checkedItems).filter(([id]) => usedIds.has(id)));
}

function removeMeal(state: ShoppingListState, fingerprint: string): ShoppingListState {
  const next = {...state, meals: state.meals.filter(filterMeal(fingerprint))};
  return {...next, checkedItems: removeStrayCheckedItems(next), prevState: limitUndoSteps(state, UNDO_STEPS - 1)};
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
      // A list that an older version has stored may be incomplete.
      return state.prevState ? {...initialState, ...state.prevState} : state;
    default:
      return state;
  }
}
