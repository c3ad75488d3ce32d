import {formatLocaleNumber, NO_BREAK_SPACE} from '@/i18n';

interface ValueWithUnit {
  value: number | string;
  unit: string;
}

/** What stands between a value and its unit. Without a space only a unit in small letters follows: "34min", but "34 Min.". */
export const getUnitGap = (unit: string, hasSpace = true) => (hasSpace || /^\p{Lu}/u.test(unit) ? NO_BREAK_SPACE : '');

/** "57.5 kg", as the language writes the number, and on one line. */
export const formatWithUnit = ({value, unit}: ValueWithUnit, hasSpace?: boolean) =>
  (typeof value === 'number' ? formatLocaleNumber(value, {maximumFractionDigits: 2}) : value) +
  getUnitGap(unit, hasSpace) +
  unit;
