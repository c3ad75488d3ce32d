/**
 * Without what binary arithmetic leaves in the far decimals: 3.3000000000000003 is 3.3. For figures that are shown or
 * put into a field.
 */
export const stripFloatNoise = (value: number) => Number(value.toPrecision(12));

/** Halves go up as the number reads: 0.15 is 0.2, where `toFixed` makes it 0.1. */
export function roundDecimals(value: number, digits: number) {
  const scale = 10 ** digits;
  return Math.round(stripFloatNoise(value * scale)) / scale;
}
