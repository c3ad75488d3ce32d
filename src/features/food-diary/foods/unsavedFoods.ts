import {z} from 'zod';

import {ownRecord} from '@/core/storage/ownRecord';
import {draftOf} from '@/shared/form';

import type {AddedFood} from './addedFoods';

const foodSchema = z.custom<AddedFood>(food => typeof food === 'object' && food !== null);

/** Picked foods that are not saved yet, by what they are for. */
export const pickedFoods = ownRecord('PICKED_FOODS', z.array(foodSchema), [], {keptFor: {days: 1}});

/** Call when a picker opens. */
export function openPickedFoods(id: string) {
  const record = pickedFoods(id);
  const draft = draftOf(record);
  const sending = draft.memory.read();
  // All foods of the failed save were removed. The next ones are new.
  if (record.read().length === 0) draft.clear();
  // The user may have seen earlier foods in the diary since, so none of them may be deleted there.
  else if (sending) draft.memory.write({...sending, sent: []});
  return {record, draft};
}
