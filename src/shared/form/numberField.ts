import {z} from 'zod';

import {formatLocaleNumber} from '@/i18n';

/**
 * A number at the start of the text, with or without thousands separators. No match if it continues with more digits: "1,000,5" is
 * invalid, not 1000.
 */
const NUMBER = /^[+-]?(?:[1-9]\d{0,2}([.,'’\s])\d{3}(?:\1\d{3})*(?:(?!\1)[.,]\d*)?|\d+[.,]?\d*|[.,]\d+)(?![.,'’]?\d)/;

/** "10,000" or "74,125": the separator may be for thousands or decimals. */
const AMBIGUOUS_NUMBER = /^[+-]?\d+[.,]\d{3}$/;

const getSeparators = () => ({
  group: formatLocaleNumber(1_000_000).charAt(1),
  decimal: formatLocaleNumber(0.5).charAt(1),
});

export interface NumberInputOptions {
  /** Reads "30 min" as 30. Also useful while the user is still typing. */
  allowTrailingText?: boolean;
  /** False for whole numbers, money and calories: "1,000" and "1.000" are then 1000 in every language. */
  hasThousandths?: boolean;
}

/**
 * Parses a number typed in any language. "10,000" may mean 10 or 10000: the app's language decides. Returns undefined for an empty
 * text and NaN for an invalid or ambiguous one.
 */
export function parseNumberInput(
  text: string,
  {allowTrailingText = false, hasThousandths = true}: NumberInputOptions = {},
) {
  const typed = text.trim();
  if (typed === '') return undefined;
  const [number, group] = NUMBER.exec(typed) ?? [];
  if (!number || !(allowTrailingText || number === typed)) return NaN;
  const isDecimal = group && hasThousandths && AMBIGUOUS_NUMBER.test(number) && group !== getSeparators().group;
  if (isDecimal && group !== getSeparators().decimal) return NaN;
  return Number((group && !isDecimal ? number.replaceAll(group, '') : number).replace(',', '.'));
}

/** Schema for a required number field. Add limits with `.pipe(z.number().gt(0, …))`. */
export const numberField = ({
  required,
  notANumber,
  ...reading
}: {required: string; notANumber: string} & NumberInputOptions) =>
  z
    .string(required)
    .transform(text => parseNumberInput(text, reading))
    .pipe(z.number({error: ({input}) => (input === undefined ? required : notANumber)}));

/** Schema for an optional number field. Add limits with `.pipe(z.number().gt(0, …).optional())`. */
export const optionalNumberField = (notANumber: string, reading?: NumberInputOptions) =>
  z
    .string()
    .transform(text => parseNumberInput(text, reading))
    .pipe(z.number(notANumber).optional());
