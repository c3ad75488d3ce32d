/*
 * Covers formatting from cents and conversion to cents, including amounts that floats can't hold
 * exactly.
 */
import {formatPrice, toCents} from '.';

it.each([
  [100_000, 'eur', 'en-US', 'EUR 1,000.00'],
  [100_000, 'eur', 'da-DK', 'EUR 1.000,00'],
  [0, 'usd', 'en-US', 'USD 0.00'],
  [5, 'USD', 'en-US', 'USD 0.05'],
  [14_990, 'dkk', 'de-DE', 'DKK 149,90'],
])('formats %i cents in %s (%s) as %s', (amountInCents, currency, locale, text) =>
  expect(formatPrice({amountInCents, currency, locale})).toBe(text),
);

// `toBe` compares with Object.is, so NaN matches NaN here.
it.each([
  [9.99, 999],
  [12, 1200],
  [1.005, 101],
  [19.9, 1990],
  [10.004, 1000],
  [0, 0],
  [NaN, NaN],
])('converts %d to %d cents', (amount, cents) => expect(toCents(amount)).toBe(cents));
