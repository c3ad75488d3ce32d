import {z} from 'zod';

import {ownRecord} from '@/core/storage/ownRecord';

import type {AddedFood} from './addedFoods';

const keptFor = {days: 1};
const foodSchema = z.custom<AddedFood>(food => typeof food === 'object' && food !== null);

/** The foods that were picked and not handed over yet, by what they are for. */
export const pickedFoods = ownRecord('PICKED_FOODS', z.array(foodSchema), [], {keptFor});

/** Which entries the day had before foods were sent to it, while nobody knows whether they are there. */
export const entriesBefore = ownRecord('FOODS_SENT_AFTER', z.array(z.string()).nullable(), null, {keptFor});
