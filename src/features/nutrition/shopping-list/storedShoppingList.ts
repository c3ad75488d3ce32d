/*
 * Keeps one shopping list per profile in storage. What is read passes through a schema that drops
 * invalid parts, so the reducer can rely on the fields checked here.
 */
import {z} from 'zod';

import {validItems, withFields} from '@/core/storage/schemas';
import {storedRecord} from '@/core/storage/storedRecord';

import type {ShoppingListItem, ShoppingListMeal} from './shoppingListItems';
import {initialState, type ShoppingListState} from './shoppingListReducer';

const mealSchema = withFields<ShoppingListMeal>(
  z.object({
    fingerprint: z.string(),
    servings: z.number(),
    meal: z.object({
      id: z.string(),
      name: z.string().nullish(),
      image: z.object({thumbnailPath: z.string().nullish()}).nullish(),
      ingredients: z
        .array(z.object({foodId: z.string().nullish(), name: z.string().nullish(), amount: z.number().nullish()}))
        .nullish(),
    }),
  }),
);

/**
 * Checks only some of the fields. Others, such as `type` and `amount`, are kept as stored.
 */
const itemSchema = withFields<ShoppingListItem>(
  z.object({
    id: z.string(),
    name: z.string(),
    shoppingCategory: z.object({order: z.number()}),
  }),
);

/**
 * Each field has its own fallback, so invalid checked items don't discard the meals. `lazy` is
 * needed because the schema refers to itself for the undo steps.
 */
const listSchema: z.ZodType<ShoppingListState> = z.object({
  meals: validItems(mealSchema).catch([]),
  checkedItems: z.record(z.string(), z.object({amount: z.number()})).catch({}),
  freeFormItems: validItems(itemSchema).catch([]),
  prevState: z.lazy(() => listSchema.nullable()).catch(null),
});

const getListRecord = (profileId: string) =>
  storedRecord(`@vexia-flow-shopping-list-2-${profileId}`, listSchema, initialState);

/** Returns an empty list if there is none or if it is invalid. */
export const getPersistedState = (profileId: string) => getListRecord(profileId).read();

/** If storage is full, save the list without its undo steps. */
export function persistState(profileId: string, state: ShoppingListState) {
  const list = getListRecord(profileId);
  if (!list.write(state)) list.write({...state, prevState: null});
}
