import {formatLocaleNumber, NO_BREAK_SPACE} from '@/i18n';

interface ValueWithUnit {
  value: number | string;
  unit: string;
}

/** The space between a value and its unit. Capitalized units always need one: "34min", but "34 Min.". */
export const getUnitGap = (unit: string, hasSpace = true) => (hasSpace || /^\p{Lu}/u.test(unit) ? NO_BREAK_SPACE : '');

/** "57.5 kg" in the app's language, without a line break. */
export const formatWithUnit = ({value, unit}: ValueWithUnit, hasSpace?: boolean) =>
  (typeof value === 'number' ? formatLocaleNumber(value, {maximumFractionDigits: 2}) : value) +
  getUnitGap(unit, hasSpace) +
  unit;
