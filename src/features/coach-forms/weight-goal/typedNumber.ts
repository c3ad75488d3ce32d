import {z} from 'zod';

/** A number from a text field, with a point or a comma. */
export const typedNumber = (messages: {required: string; notANumber: string}) =>
  z
    .string()
    .trim()
    // Not by `min`: the rules tell a missing number from one that is too small.
    .refine(text => text !== '', messages.required)
    .transform(text => Number(text.replace(',', '.')))
    .pipe(z.number(messages.notANumber));
