/*
 * Checks how typed text becomes a number, first by `parseNumberInput` alone and then through the
 * two zod schemas built on it. The parser asks for the app's separators at each call, so a test
 * can switch the language and parse the same text again.
 */
import {i18n} from '@/i18n';

import {numberField, optionalNumberField, parseNumberInput} from './numberField';

// The language tests end in Finnish, and this also resets after a failure.
afterEach(() => i18n.changeLanguage('en-US'));

// "2 000 m" shows the difference: the number found is "2 000", which isn't the whole text, so
// strict parsing gives NaN and lenient parsing 2000. "1,00,000" fails both ways, since more digits
// follow wherever the match could stop.
it.each([
  ['', undefined, undefined],
  ['  ', undefined, undefined],
  ['7', 7, 7],
  [' 7 ', 7, 7],
  ['12,5', 12.5, 12.5],
  ['12.5', 12.5, 12.5],
  ['12,', 12, 12],
  [',5', 0.5, 0.5],
  ['-2,5', -2.5, -2.5],
  ['12a', NaN, 12],
  ['30 min', NaN, 30],
  ['2,5 km', NaN, 2.5],
  ['2 000 m', NaN, 2000],
  ['12.5.', NaN, 12.5],
  ['1,000,5', NaN, NaN],
  ['1,00,000', NaN, NaN],
  ['10 5', NaN, 10],
  ['-', NaN, NaN],
  [',', NaN, NaN],
  ['about 5', NaN, NaN],
  ['Infinity', NaN, NaN],
  ['0x10', NaN, 0],
])('parses %j as %s, and as %s if trailing text is allowed', (text, strict, lenient) => {
  // `toBe` compares with `Object.is`, so NaN equals NaN.
  expect(parseNumberInput(text)).toBe(strict);
  expect(parseNumberInput(text, {allowTrailingText: true})).toBe(lenient);
});

// In Finnish "10.000" is NaN, because the point is neither its group nor its decimal separator.
// "0,125" and "1234,567" can't be grouped thousands, so the language isn't asked.
it.each([
  // Ambiguous: the language decides.
  ['10,000', 10_000, 10, 10, 10_000],
  ['10.000', 10, 10_000, NaN, 10_000],
  ['74,125', 74_125, 74.125, 74.125, 74_125],
  ['-1.000', -1, -1000, NaN, -1000],
  // The same in every language.
  ['10 000', 10_000, 10_000, 10_000, 10_000],
  ['10\u00a0000', 10_000, 10_000, 10_000, 10_000],
  ['10\u202f000', 10_000, 10_000, 10_000, 10_000],
  ['10’000', 10_000, 10_000, 10_000, 10_000],
  ["10'000", 10_000, 10_000, 10_000, 10_000],
  ['1,000,000', 1_000_000, 1_000_000, 1_000_000, 1_000_000],
  ['1.000,5', 1000.5, 1000.5, 1000.5, 1000.5],
  ['1,000.50', 1000.5, 1000.5, 1000.5, 1000.5],
  ['0,125', 0.125, 0.125, 0.125, 0.125],
  ['1234,567', 1234.567, 1234.567, 1234.567, 1234.567],
  ['12,50', 12.5, 12.5, 12.5, 12.5],
])('parses %j as %s in English, %s in German, %s in Finnish, and %s without thousandths', async (text, ...numbers) => {
  const [english, german, finnish, withoutThousandths] = numbers;
  for (const [language, number] of [
    ['en-US', english],
    ['de-DE', german],
    ['fi-FI', finnish],
  ] as const) {
    await i18n.changeLanguage(language);
    expect(parseNumberInput(text)).toBe(number);
    // Without thousandths a group is never read as decimals, hence one expected number for the
    // three languages.
    expect(parseNumberInput(text, {hasThousandths: false})).toBe(withoutThousandths);
  }
});

it.each([
  ['', 'How much?', undefined],
  ['12a', 'A number', 'A number'],
  ['12,5', 12.5, 12.5],
])('turns %j into %s in a required field, and into %s in an optional one', (text, required, optional) => {
  // Gives the first error message if parsing fails, otherwise the parsed value, so one table
  // column can hold either.
  const result = (schema: ReturnType<typeof numberField | typeof optionalNumberField>) => {
    const {data, error} = schema.safeParse(text);
    return error?.issues[0]?.message ?? data;
  };
  expect(result(numberField({required: 'How much?', notANumber: 'A number'}))).toBe(required);
  expect(result(optionalNumberField('A number'))).toBe(optional);
});
