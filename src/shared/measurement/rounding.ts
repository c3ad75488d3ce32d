import {formatLocaleNumber} from '@/i18n';

/**
 * Without what binary arithmetic leaves in the far decimals: 3.3000000000000003 is 3.3. For figures that are shown or
 * put into a field.
 */
export const stripFloatNoise = (value: number) => Number(value.toPrecision(12));

/** An amount of food or in a workout, without separators between thousands: "1500 g". */
export const formatAmount = (amount: number, maximumFractionDigits = 2) =>
  formatLocaleNumber(stripFloatNoise(amount), {isGrouped: false, maximumFractionDigits});

/** Keeps all decimals, so that saving an untouched field changes nothing. */
export const formatFieldAmount = (amount: number) => formatAmount(amount, 12);
