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

/** Picked foods that are not saved yet, by what they are for. */
export const pickedFoods = userRecord('PICKED_FOODS', validItems(foodSchema), [], {expiresAfter: {days: 1}});

/** Call when a picker opens. */
export function openPickedFoods(id: string) {
  const record = pickedFoods(id);
  const draft = toDraft(record);
  const sending = draft.memory.read();
  // All foods of the failed save were removed. The next ones are new.
  if (record.read().length === 0) draft.clear();
  // The user may have seen earlier foods in the diary since, so none of them may be deleted there.
  else if (sending) draft.memory.write({...sending, sent: []});
  return {record, draft};
}
