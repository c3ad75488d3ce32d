import {isValid} from 'date-fns';
import {z} from 'zod';

/** Validates only some fields of an object and keeps the others. */
export const withFields = <Value>(fields: z.ZodType) => z.custom<Value>(value => fields.safeParse(value).success);

/** Drops invalid items instead of rejecting the whole list. */
export const validItems = <Item>(item: z.ZodType<Item>) =>
  z.array(z.unknown()).transform(items => items.filter((value): value is Item => item.safeParse(value).success));

/** An ISO string. An invalid date is treated as missing. */
export const optionalDate = z
  .string()
  .refine(text => isValid(new Date(text)))
  .optional()
  .catch(undefined);

/** In milliseconds since 1970. Rejects numbers that are too large for a `Date`. */
export const timestamp = z.number().refine(time => isValid(new Date(time)));
