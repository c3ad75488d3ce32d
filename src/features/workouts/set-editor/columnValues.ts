import {parseNumberInput} from '@/shared/form';

export type ColumnType = 'reps' | 'weight';

/** Rounds up to the next quarter, the finest step of plates and machines. */
export const roundInput = (value: number) => Math.ceil(4 * value) / 4;

/** For display only: a converted value keeps its decimals until the user picks another one. */
export function roundForColumn(value: number, type: ColumnType) {
  const steps = type === 'weight' ? 4 : 100;
  return Math.round(steps * value) / steps;
}

interface TypedColumn {
  type: ColumnType;
  /** Distances and minutes allow decimals; other reps don't. */
  isDecimalReps?: boolean;
  /** The weight is a percentage of the one-repetition maximum. */
  is1RMUnit?: boolean;
}

/** The leading number of the text, or 0. */
export function readTyped(text: string, {type, isDecimalReps = false, is1RMUnit = false}: TypedColumn) {
  const typed =
    parseNumberInput(text, {allowTrailingText: true, hasThousandths: type === 'weight' || isDecimalReps}) || 0;
  if (type === 'reps') return Math.abs(isDecimalReps ? typed : Math.trunc(typed));
  const weight = Math.abs(roundInput(typed));
  return is1RMUnit ? Math.min(100, weight) : weight;
}

/** The first number of a wheel that goes at most `steps` below `value`. */
export const getFirstNumber = (value: number, steps: number) => Math.max(0, Math.floor(value) - steps);

interface WheelNumbers {
  first: number;
  /** Rounded up to the next integer. */
  maxValue: number;
  /** Always included, even if it's a fraction. */
  selected: number;
}

export function getWheelNumbers({first, maxValue, selected}: WheelNumbers) {
  const last = Math.ceil(Math.max(maxValue, selected));
  const numbers = Array.from({length: last - first + 1}, (_, step) => first + step);
  if (!Number.isInteger(selected)) numbers.splice(Math.floor(selected) - first + 1, 0, selected);
  return numbers;
}
