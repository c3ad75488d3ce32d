import {z} from 'zod';

import {validItems, withFields} from '@/core/storage/schemas';
import {userRecord} from '@/core/storage/userRecord';
import {toDraft} from '@/shared/form';

import type {AddedFood} from './addedFoods';

const foodSchema = withFields<AddedFood>(
  z.object({
    food: z.object({
      uniqueId: z.string(),
      name: z.string(),
      metadata: z.object({}),
      kcalForAmount: z.number(),
      macrosForAmount: z.object({}),
    }),
    amount: z.number(),
    unitCount: z.number().positive(),
  }),
);

/** Picked foods that aren't saved yet. The ID says what they are for, such as a meal on a day. */
export const pickedFoods = userRecord('PICKED_FOODS', validItems(foodSchema), [], {expiresAfter: {days: 1}});

/** Call when a picker opens. */
export function openPickedFoods(id: string) {
  const record = pickedFoods(id);
  const draft = toDraft(record);
  const sending = draft.pendingCreate.read();
  // All foods of the failed save were removed. The next ones are new.
  if (record.read().length === 0) draft.clear();
  // The user may have seen the earlier foods in the diary since, so a retry must not delete them there.
  else if (sending) draft.pendingCreate.write({...sending, sent: []});
  return {record, draft};
}
