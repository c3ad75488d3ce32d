import {z} from 'zod';

/** Digits with one comma or point. What goes on like a number isn't cut short: nobody means 1 by "1.000,5". */
const NUMBER = /^[+-]?(?:\d+[.,]?\d*|[.,]\d+)(?![.,]?\d)/;

interface ReadingOptions {
  /** Takes the number that a text begins with: "30 min" is 30. Also for a look at what is still being typed. */
  ignoresRest?: boolean;
}

/**
 * A number as people type it, in any language: a comma or a point stands before the decimals, and nothing between thousands.
 * Undefined for an empty text, NaN for one that is no number.
 */
export function readTypedNumber(text: string, {ignoresRest = false}: ReadingOptions = {}) {
  const typed = text.trim();
  if (typed === '') return undefined;
  const [number] = NUMBER.exec(typed) ?? [];
  return number && (ignoresRest || number === typed) ? Number(number.replace(',', '.')) : NaN;
}

/** A field for a number that must be given, for a form's schema. Limits follow with `.pipe(z.number().gt(0, …))`. */
export const typedNumber = ({required, notANumber}: {required: string; notANumber: string}) =>
  z
    .string(required)
    .transform(text => readTypedNumber(text))
    .pipe(z.number({error: ({input}) => (input === undefined ? required : notANumber)}));

/** A field for a number that may stay empty. Limits follow with `.pipe(z.number().gt(0, …).optional())`. */
export const optionalTypedNumber = (notANumber: string) =>
  z
    .string()
    .transform(text => readTypedNumber(text))
    .pipe(z.number(notANumber).optional());
