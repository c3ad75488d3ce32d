import {z} from 'zod';

import {formatLocaleNumber} from '@/i18n';

/**
 * Digits, with the same sign between all thousands, and with a comma or point before the decimals. What goes on like a number
 * isn't cut short: nobody means 1 by "1,000,5".
 */
const NUMBER = /^[+-]?(?:[1-9]\d{0,2}([.,'’\s])\d{3}(?:\1\d{3})*(?:(?!\1)[.,]\d*)?|\d+[.,]?\d*|[.,]\d+)(?![.,'’]?\d)/;

/** "10,000" or "74,125": one sign, and exactly three digits after it. */
const MAY_BE_EITHER = /^[+-]?\d+[.,]\d{3}$/;

/** The signs that the app's language puts between thousands and before decimals. */
const getSigns = () => ({group: formatLocaleNumber(1_000_000).charAt(1), decimal: formatLocaleNumber(0.5).charAt(1)});

export interface ReadingOptions {
  /** Takes the number that a text begins with: "30 min" is 30. Also for a look at what is still being typed. */
  ignoresRest?: boolean;
  /**
   * False for whole numbers, money and calories: nobody means a thousandth, so a sign before three digits stands between thousands
   * in every language.
   */
  hasThousandths?: boolean;
}

/**
 * A number as people type it, in any language, with or without signs between its thousands. What one language reads as ten
 * thousand and another as ten is read as the app's own language does. Undefined for an empty text, NaN for one that is no number
 * or is unclear.
 */
export function parseNumberInput(text: string, {ignoresRest = false, hasThousandths = true}: ReadingOptions = {}) {
  const typed = text.trim();
  if (typed === '') return undefined;
  const [number, group] = NUMBER.exec(typed) ?? [];
  if (!number || !(ignoresRest || number === typed)) return NaN;
  const isDecimal = group && hasThousandths && MAY_BE_EITHER.test(number) && group !== getSigns().group;
  if (isDecimal && group !== getSigns().decimal) return NaN;
  return Number((group && !isDecimal ? number.replaceAll(group, '') : number).replace(',', '.'));
}

/** A field for a number that must be given, for a form's schema. Limits follow with `.pipe(z.number().gt(0, …))`. */
export const numberField = ({
  required,
  notANumber,
  ...reading
}: {required: string; notANumber: string} & ReadingOptions) =>
  z
    .string(required)
    .transform(text => parseNumberInput(text, reading))
    .pipe(z.number({error: ({input}) => (input === undefined ? required : notANumber)}));

/** A field for a number that may stay empty. Limits follow with `.pipe(z.number().gt(0, …).optional())`. */
export const optionalTypedNumber = (notANumber: string, reading?: ReadingOptions) =>
  z
    .string()
    .transform(text => parseNumberInput(text, reading))
    .pipe(z.number(notANumber).optional());
