/*
 * Checks the separators and minus signs of `formatNumber` in the supported languages, then its
 * rounding and number of decimals in American English. Special spaces and minus signs are written
 * as escapes, because they look like the ordinary ones.
 */
import {formatNumber} from './formatNumber';

describe('formatNumber', () => {
  it.each([
    ['en-US', '1,234.5', '-12,345.679'],
    ['en-GB', '1,234.5', '-12,345.679'],
    ['es-MX', '1,234.5', '-12,345.679'],
    ['da-DK', '1.234,5', '-12.345,679'],
    ['de-DE', '1.234,5', '-12.345,679'],
    ['nl-NL', '1.234,5', '-12.345,679'],
    ['es-ES', '1234,5', '-12.345,679'],
    ['fr-FR', '1\u202f234,5', '-12\u202f345,679'],
    ['fr-CA', '1\u00a0234,5', '-12\u00a0345,679'],
    ['nb-NO', '1\u00a0234,5', '\u221212\u00a0345,679'],
    ['fi-FI', '1\u00a0234,5', '\u221212\u00a0345,679'],
    ['sv-SE', '1\u00a0234,5', '\u221212\u00a0345,679'],
  ])('formats numbers in %s', (locale, thousands, negative) => {
    expect(formatNumber(1234.5, locale)).toBe(thousands);
    expect(formatNumber(-12345.6789, locale)).toBe(negative);
  });

  // Grouping and sign depend on the rounded number: 999.96 becomes 1000 and gets a comma, while
  // -0.04 becomes 0 and loses its minus.
  it.each([
    [5, 1, 1, '5.0'],
    [3.1068560606060607, 1, 1, '3.1'],
    [1.005, 0, 2, '1.01'],
    [-2.5, 0, 0, '-3'],
    [999.96, 0, 1, '1,000'],
    [-0.04, 0, 1, '0'],
    [1e-9, 0, 2, '0'],
    [1234567890123, 0, 3, '1,234,567,890,123'],
  ])('formats %s with %s to %s decimals as %s', (value, minimumFractionDigits, maximumFractionDigits, text) => {
    expect(formatNumber(value, 'en-US', {minimumFractionDigits, maximumFractionDigits})).toBe(text);
  });
});
