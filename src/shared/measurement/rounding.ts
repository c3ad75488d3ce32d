import {writeNumber} from '@/i18n';

/**
 * Without what binary arithmetic leaves in the far decimals: 3.3000000000000003 is 3.3. For figures that are shown or
 * put into a field.
 */
export const stripFloatNoise = (value: number) => Number(value.toPrecision(12));

/**
 * An amount as people type it: all of its decimals, and nothing between thousands. For fields, for what stands beside them in
 * a workout, and for food: "1500 g".
 */
export const writeAmount = (amount: number) =>
  writeNumber(stripFloatNoise(amount), {isGrouped: false, maximumFractionDigits: 12});
