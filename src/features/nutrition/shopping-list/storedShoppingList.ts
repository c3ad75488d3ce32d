import {keyValueStore} from '@/platform/keyValueStore';

import {initialState, type ShoppingListState} from './shoppingListReducer';

const getKey = (profileId: string) => `@vexia-flow-shopping-list-2-${profileId}`;

const isRecord = (value: unknown): value is Partial<ShoppingListState> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** What the phone keeps for the client of one coach: an empty list where there is none, or none that can be read. */
export function getPersistedState(profileId: string): ShoppingListState {
  try {
    const stored: unknown = JSON.parse(keyValueStore.get(getKey(profileId)) ?? '{}');
    return isRecord(stored) ? {...initialState, ...stored} : initialState;
  } catch {
    return initialState;
  }
}

/** Where there is no room for the list with its steps back, the list alone is kept. */
export function persistState(profileId: string, state: ShoppingListState) {
  for (const kept of [state, {...state, prevState: null}]) {
    try {
      keyValueStore.set(getKey(profileId), JSON.stringify(kept));
      return;
    } catch {
      // The list in memory is whole, and its next change tries again.
    }
  }
}
