import {isValid} from 'date-fns';
import {z} from 'zod';

/** For values with many fields: checks those that the code relies on, and keeps the rest. */
export const withFields = <Value>(fields: z.ZodType) => z.custom<Value>(value => fields.safeParse(value).success);

/** Drops only the items that are invalid, not the whole list. */
export const validItems = <Item>(item: z.ZodType<Item>) =>
  z.array(z.unknown()).transform(items => items.filter((one): one is Item => item.safeParse(one).success));

/** ISO text. An invalid one counts as missing. */
export const optionalDate = z
  .string()
  .refine(text => isValid(new Date(text)))
  .optional()
  .catch(undefined);

/** In milliseconds since 1970. `new Date` fails beyond the year 275760. */
export const timestamp = z.number().refine(time => isValid(new Date(time)));
