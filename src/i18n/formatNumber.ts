interface NumberWriting {
  decimal: string;
  group: string;
  minus: string;
  /** Spanish groups from five digits on. */
  smallestGrouped: number;
}

const NO_BREAK_SPACE = '\u00a0';
const NARROW_NO_BREAK_SPACE = '\u202f';
const MINUS_SIGN = '\u2212';

const points: NumberWriting = {decimal: '.', group: ',', minus: '-', smallestGrouped: 1000};
const commas: NumberWriting = {decimal: ',', group: '.', minus: '-', smallestGrouped: 1000};
const spaces: NumberWriting = {decimal: ',', group: NO_BREAK_SPACE, minus: MINUS_SIGN, smallestGrouped: 1000};

/** The signs are those of the Unicode CLDR (Unicode License v3). */
const writings: Record<string, NumberWriting> = {
  'da-DK': commas,
  'de-DE': commas,
  'es-ES': {...commas, smallestGrouped: 10_000},
  'fr-FR': {...spaces, group: NARROW_NO_BREAK_SPACE, minus: '-'},
  'fr-CA': {...spaces, minus: '-'},
  'nl-NL': commas,
  'nb-NO': spaces,
  'fi-FI': spaces,
  'sv-SE': spaces,
};

export interface NumberOptions {
  minimumFractionDigits?: number;
  maximumFractionDigits?: number;
  /** False for a field: who types a number puts nothing between its thousands. */
  isGrouped?: boolean;
}

/**
 * A number as the language writes it. Halves are rounded away from zero as they read in decimals (1.005 is 1.01), which
 * neither `toFixed` nor the number formatters of every phone do.
 */
export function formatNumber(
  value: number,
  locale: string,
  {minimumFractionDigits = 0, maximumFractionDigits, isGrouped = true}: NumberOptions = {},
) {
  if (!Number.isFinite(value)) return '';
  const {decimal, group, minus, smallestGrouped} = writings[locale] ?? points;
  const most = maximumFractionDigits ?? Math.max(3, minimumFractionDigits);
  const rounded = roundDecimals(Math.abs(value), most);
  const [whole = '0', fraction = ''] = rounded.toFixed(most).split('.');
  const digits = fraction.replace(/0+$/, '').padEnd(minimumFractionDigits, '0');
  const grouped = !isGrouped || rounded < smallestGrouped ? whole : whole.replace(/\B(?=(\d{3})+$)/g, group);
  return (value < 0 && rounded > 0 ? minus : '') + grouped + (digits && decimal + digits);
}

/**
 * Halves go up as the number reads: 0.15 is 0.2, where `toFixed` makes it 0.1. Shifts the decimal point in the number's text:
 * a multiplication would bring in binary errors.
 */
export function roundDecimals(value: number, digits: number) {
  if (Number.isInteger(value)) return value;
  const [mantissa = '0', exponent = '0'] = String(value).split('e');
  const shifted = Math.round(Number(`${mantissa}e${Number(exponent) + digits}`));
  return Number(`${shifted}e-${digits}`);
}
