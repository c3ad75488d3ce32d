interface NumberFormat {
  decimal: string;
  group: string;
  minus: string;
  /** In Spanish, numbers below 10,000 have no thousands separator. */
  minGrouped: number;
}

const NO_BREAK_SPACE = '\u00a0';
const NARROW_NO_BREAK_SPACE = '\u202f';
const MINUS_SIGN = '\u2212';

const decimalPoint: NumberFormat = {decimal: '.', group: ',', minus: '-', minGrouped: 1000};
const decimalComma: NumberFormat = {decimal: ',', group: '.', minus: '-', minGrouped: 1000};
const spaceGrouped: NumberFormat = {decimal: ',', group: NO_BREAK_SPACE, minus: MINUS_SIGN, minGrouped: 1000};

/** The separators are from the Unicode CLDR (Unicode License v3). */
const numberFormats: Record<string, NumberFormat> = {
  'da-DK': decimalComma,
  'de-DE': decimalComma,
  'es-ES': {...decimalComma, minGrouped: 10_000},
  'fr-FR': {...spaceGrouped, group: NARROW_NO_BREAK_SPACE, minus: '-'},
  'fr-CA': {...spaceGrouped, minus: '-'},
  'nl-NL': decimalComma,
  'nb-NO': spaceGrouped,
  'fi-FI': spaceGrouped,
  'sv-SE': spaceGrouped,
};

export interface NumberOptions {
  minimumFractionDigits?: number;
  maximumFractionDigits?: number;
  /** False in text fields, because users don't type thousands separators. */
  isGrouped?: boolean;
}

/**
 * Formats a number in the given language. Rounds the decimal notation half away from zero (1.005 becomes 1.01), which `toFixed`
 * and some devices' `Intl.NumberFormat` don't.
 */
export function formatNumber(
  value: number,
  locale: string,
  {minimumFractionDigits = 0, maximumFractionDigits, isGrouped = true}: NumberOptions = {},
) {
  if (!Number.isFinite(value)) return '';
  const {decimal, group, minus, minGrouped} = numberFormats[locale] ?? decimalPoint;
  const maxDigits = maximumFractionDigits ?? Math.max(3, minimumFractionDigits);
  const rounded = roundDecimals(Math.abs(value), maxDigits);
  const [whole = '0', fraction = ''] = rounded.toFixed(maxDigits).split('.');
  const digits = fraction.replace(/0+$/, '').padEnd(minimumFractionDigits, '0');
  const grouped = !isGrouped || rounded < minGrouped ? whole : whole.replace(/\B(?=(\d{3})+$)/g, group);
  return (value < 0 && rounded > 0 ? minus : '') + grouped + (digits && decimal + digits);
}

/**
 * Rounds half up in decimal notation: 0.15 becomes 0.2, where `toFixed` returns 0.1. Shifts the decimal point in the string,
 * because multiplying would cause binary rounding errors.
 */
export function roundDecimals(value: number, digits: number) {
  if (Number.isInteger(value)) return value;
  const [mantissa = '0', exponent = '0'] = String(value).split('e');
  const shifted = Math.round(Number(`${mantissa}e${Number(exponent) + digits}`));
  return Number(`${shifted}e-${digits}`);
}
