/*
 * Checks `readTypedNumber` on its own and then inside the required and the optional schema, where
 * its undefined and NaN become messages or an empty value.
 */
import {optionalTypedNumber, readTypedNumber, typedNumber} from './typedNumber';

// A separator always stands before decimals here, so "1.000" is 1. "1.000,5" is NaN even without
// its rest, because the match may not stop where more digits follow.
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
  ['1.000', 1, 1],
  ['12a', NaN, 12],
  ['30 min', NaN, 30],
  ['2,5 km', NaN, 2.5],
  ['12.5.', NaN, 12.5],
  ['1.000,5', NaN, NaN],
  ['1,000,5', NaN, NaN],
  ['-', NaN, NaN],
  [',', NaN, NaN],
  ['about 5', NaN, NaN],
  ['Infinity', NaN, NaN],
  ['0x10', NaN, 0],
])('reads %j as %s, and without its rest as %s', (text, whole, beginning) => {
  // `toBe` also matches NaN with NaN.
  expect(readTypedNumber(text)).toBe(whole);
  expect(readTypedNumber(text, {ignoresRest: true})).toBe(beginning);
});

it.each([
  ['', 'How much?', undefined],
  ['12a', 'A number', 'A number'],
  ['12,5', 12.5, 12.5],
])('a form with %j says or gives %s, and %s where the field may stay empty', (text, asked, optional) => {
  // An error's message comes before the data, so "" gives "How much?" if required and undefined if
  // optional.
  const result = (schema: ReturnType<typeof typedNumber | typeof optionalTypedNumber>) => {
    const {data, error} = schema.safeParse(text);
    return error?.issues[0]?.message ?? data;
  };
  expect(result(typedNumber({required: 'How much?', notANumber: 'A number'}))).toBe(asked);
  expect(result(optionalTypedNumber('A number'))).toBe(optional);
});
