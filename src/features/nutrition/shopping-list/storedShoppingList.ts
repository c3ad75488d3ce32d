import {z} from 'zod';

import {storedRecord} from '@/core/storage/storedRecord';

import type {ShoppingListItem, ShoppingListMeal} from './shoppingListItems';
import {initialState, type ShoppingListState} from './shoppingListReducer';

const isObject = (value: unknown) => typeof value === 'object' && value !== null;
const objects = <Value>() => z.array(z.custom<Value>(isObject)).catch([]);

/** What can't be read of a list costs only itself. */
const listSchema: z.ZodType<ShoppingListState> = z.object({
  meals: objects<ShoppingListMeal>(),
  checkedItems: z.record(z.string(), z.object({amount: z.number()})).catch({}),
  freeFormItems: objects<ShoppingListItem>(),
  prevState: z.custom<ShoppingListState>(isObject).nullable().catch(null),
});

const listOf = (profileId: string) =>
  storedRecord(`@vexia-flow-shopping-list-2-${profileId}`, listSchema, initialState);

/** What the phone keeps for the client of one coach: an empty list where there is none, or none that can be read. */
export const getPersistedState = (profileId: string) => listOf(profileId).read();

/** Where there is no room for the list with its steps back, the list alone is kept. Its next change tries again. */
export function persistState(profileId: string, state: ShoppingListState) {
  const list = listOf(profileId);
  if (!list.write(state)) list.write({...state, prevState: null});
}
