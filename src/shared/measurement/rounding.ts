import {formatLocaleNumber} from '@/i18n';

/** Removes floating-point noise: 3.3000000000000003 becomes 3.3. */
export const stripFloatNoise = (value: number) => Number(value.toPrecision(12));

/** Formats without thousands separators, e.g. "1500". */
export const formatAmount = (amount: number, maximumFractionDigits = 2) =>
  formatLocaleNumber(stripFloatNoise(amount), {isGrouped: false, maximumFractionDigits});

/** Keeps all decimals, so that saving an unchanged field doesn't change the value. */
export const formatFieldAmount = (amount: number) => formatAmount(amount, 12);
