/*
 * Checks that the schemas for stored data drop or reject what is invalid without losing the valid
 * rest.
 */
import {z} from 'zod';

import {optionalDate, timestamp, validItems, withFields} from './schemas';

/**
 * Only `name` is validated. `brand` must survive, although a plain `z.object` would strip it.
 */
const foodSchema = withFields<{name: string; brand?: string}>(z.object({name: z.string()}));
const oats = {name: 'Oats', brand: 'Acme'};

it.each<[string, z.ZodType, unknown, unknown]>([
  ['drops only the invalid items of a list', validItems(foodSchema), [oats, null, {name: 5}], [oats]],
  ['rejects a value that isn’t a list', validItems(foodSchema), {0: oats}, undefined],
  ['reads an ISO date', optionalDate, '2026-03-01T10:00:00.000Z', '2026-03-01T10:00:00.000Z'],
  ['treats an invalid date as missing', optionalDate, 'soon', undefined],
  ['rejects a timestamp that is too large for a date', timestamp, 1e16, undefined],
])('%s', (_, schema, stored, value) => {
  // `data` is undefined after a rejection, but also when `optionalDate` accepts "soon" as missing.
  expect(schema.safeParse(stored).data).toEqual(value);
});
